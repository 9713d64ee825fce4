#pragma once

#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Stores the two texts that QFReqClientSaveState reads.
struct QFReqClientSaveUpdate : IProtocol {
    static void MakePacket(JSONObject& json, std::string_view powerupSetting, std::string_view decks);
};

}  // namespace gh
