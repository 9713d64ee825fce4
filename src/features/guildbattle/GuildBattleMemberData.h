#pragma once

#include <string_view>

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The player's own part in the running guild battle.
class GuildBattleMemberData {
public:
    int32_t offence_count = -1;  // The attacks that are left; negative outside a battle.

    void SetJsonToData(JSONRef json, std::string_view fieldName) {
        Pending("GuildBattleMemberData::SetJsonToData", json, fieldName);
    }
};

}  // namespace gh
