#pragma once

#include <cstdint>

#include "engine/text/JSONRecord.h"

namespace gh {

// What the account was shown of the guild battle, each of it once a day. A time is the end of the settlement that ends
// the day on which it was shown.
class GuildBattleUserDataInfo {
public:
    int64_t firstBattleIntroTime = 0, winBattleIntroTime = 0, openMapTime = 0, winGuildBattleNotiTime = 0;
    int32_t openMapType = 0;  // a GUILD_BATTLE_OPEN_MAP: the last area of the opponent's map that was shown as open.

    int32_t GetOpenMap() const { return openMapType; }
    // Whether a further area has opened today, which is to be shown. Otherwise it notes the area.
    bool IsOpenMap(int32_t area);
    void SaveOpenMap(int32_t area);

    bool IsFirstBattleIntro() const { return IsOver(firstBattleIntroTime); }  // It is to be shown.
    bool IsWinBattleIntro() const { return IsOver(winBattleIntroTime); }
    bool IsWinGuildBattleNoti() const { return IsOver(winGuildBattleNotiTime); }
    void SaveFirstBattleIntro() { NoteToday(firstBattleIntroTime); }
    void SaveWinBattleIntro() { NoteToday(winBattleIntroTime); }
    void SaveWinGuildBattleTime() { NoteToday(winGuildBattleNotiTime); }

    void Fields(auto&& f) {
        f("FIRST_BATTLE_INTRO_TIME", firstBattleIntroTime);
        f("WIN_BATTLE_INTRO_TIME", winBattleIntroTime);
        f("OPEN_MAP_TIME", openMapTime);
        f("OPEN_MAP_TYPE", openMapType);
        f("WIN_GUILD_NOTI", winGuildBattleNotiTime);
    }

    JSONObject GetData() const { return ToJSON(*this); }
    void SetData(JSONRef data) { ReadJSON(data, *this); }

private:
    static bool IsOver(int64_t time);
    static void NoteToday(int64_t& time);
};

}  // namespace gh
