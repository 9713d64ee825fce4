#pragma once

#include <cstdint>

#include "engine/text/JSONRecord.h"

namespace gh {

// What the account was shown of the guild battle. Each time is the end of the settlement period in which it was shown.
class GuildBattleUserDataInfo {
public:
    int64_t firstBattleIntroTime = 0, winBattleIntroTime = 0, openMapTime = 0, winGuildBattleNotiTime = 0;
    int32_t openMapType = 0;

    void Fields(auto&& f) {
        f("FIRST_BATTLE_INTRO_TIME", firstBattleIntroTime);
        f("WIN_BATTLE_INTRO_TIME", winBattleIntroTime);
        f("OPEN_MAP_TIME", openMapTime);
        f("OPEN_MAP_TYPE", openMapType);
        f("WIN_GUILD_NOTI", winGuildBattleNotiTime);
    }

    JSONObject GetData() const { return ToJSON(*this); }
    void SetData(JSONRef data) { ReadJSON(data, *this); }
};

}  // namespace gh
