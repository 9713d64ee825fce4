#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Tells the server which of a hero's skills the weapon, the armour and the accessory have awakened or lost.
struct QFReqWriteAttributeLog : IProtocol {
    enum class Change : int32_t { None = 0, Awakened = 1, Lost = 2 };

    static void MakePacket(JSONObject& json, int32_t unitRscId, int32_t quality, Change atk, Change def, Change acc) {
        json.AddField("unit_rsc_id", unitRscId);
        json.AddField("quality", quality);
        json.AddField("atk", atk);
        json.AddField("def", def);
        json.AddField("acc", acc);
    }
};

}  // namespace gh
