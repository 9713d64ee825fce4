#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Makes a card, with what a slot of the card maker holds (0) or at once with a sealed card of that kind.
struct QFReqCardMakerMake : IProtocol {
    static constexpr std::string_view kNeeds[] = {"new_card.card_id"};

    static void MakePacket(JSONObject& json, int32_t makerIndex, int32_t cardInstantRscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
