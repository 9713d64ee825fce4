#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Loads another player's heroes, pets, parties and village. VillageVisit::Go asks for it.
struct QFReqFriendVisit : IProtocol {
    static constexpr std::string_view kExperience = "friend_exp";  // The output with the host's.

    static void MakePacket(JSONObject& json, int64_t userId) { json.AddField("visit_user_id", userId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
