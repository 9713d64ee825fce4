#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"
#include "features/guildbattle/GuildBattleStates.h"

namespace gh {

// When guilds battle: every day for some hours, after which the day is settled, and the week after its last day. Times
// are those of the server's zone.
class GuildBattleTimeInfoData {
public:
    enum SCHEDULE_STATE : int32_t {
        NORMAL = 0,
        DAY_EMERGENCY = 3,
        DAY_INACTIVE = 4,
        WEEK_EMERGENCY = 15,
        WEEK_INACTIVE = 16,
    };

    // Any number but 0 closes the day or the week.
    int32_t guild_battle_daily_schedule_state = NORMAL, guild_battle_weekly_schedule_state = NORMAL;
    int64_t guild_battle_daily_battle_start = 0, guild_battle_daily_battle_finish = 0;
    int64_t guild_battle_daily_account_start = 0, guild_battle_daily_account_finish = 0;
    int64_t guild_battle_weekly_battle_start = 0, guild_battle_weekly_battle_finish = 0;
    int64_t guild_battle_weekly_block_start = 0, guild_battle_weekly_account_finish = 0;

    void SetJsonToData(JSONRef json);  // Asks for the next times once these are over.

    QFGuild::GUILD_BATTLE_STATE GetState() const;
    bool IsGuildBattleLock() const;  // No guild can battle now.
    bool IsRefreshTime() const;      // A day or a week has been settled since these times were told.
    bool IsWeeklyLock() const;       // The week ends today, or has ended.

    // --- What is left, as "hh:mm:ss"

    int32_t WeeklyRemainTime() const;               // Seconds until the week is closed.
    std::string BattleFinishRemainTime() const;     // Until today's battles end,
    std::string BattleAutoRemainTime() const;       // the day is settled,
    std::string BattleWeeklyCalculateTime() const;  // and the week is. It may take days.

    void Fields(auto&& f) {
        f("guild_battle_daily_schedule_state", guild_battle_daily_schedule_state);
        f("guild_battle_weekly_schedule_state", guild_battle_weekly_schedule_state);
        f("guild_battle_daily_battle_start", AsDate(guild_battle_daily_battle_start));
        f("guild_battle_daily_battle_finish", AsDate(guild_battle_daily_battle_finish));
        f("guild_battle_daily_account_start", AsDate(guild_battle_daily_account_start));
        f("guild_battle_daily_account_finish", AsDate(guild_battle_daily_account_finish));
        f("guild_battle_weekly_battle_start", AsDate(guild_battle_weekly_battle_start));
        f("guild_battle_weekly_battle_finish", AsDate(guild_battle_weekly_battle_finish));
        f("guild_battle_weekly_block_start", AsDate(guild_battle_weekly_block_start));
        f("guild_battle_weekly_account_finish", AsDate(guild_battle_weekly_account_finish));
    }
};

}  // namespace gh
