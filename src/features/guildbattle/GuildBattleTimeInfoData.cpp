/*
 * Turns the server's schedule into the present state of guild battles and the time that is left.
 * SetJsonToData stores the times and books the next request; the other methods compare those times
 * with the estimated server clock on each call, so their answers change without a new reply.
 */
#include "features/guildbattle/GuildBattleTimeInfoData.h"

#include <algorithm>

#include "core/RefreshInstanceManager.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "engine/base/Random.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/guild/GuildDataManager.h"
#include "features/parties/PartyDB.h"
#include "net/AskAgain.h"

namespace gh {
namespace {

// A time that has passed gives 0, so no countdown turns negative.
int64_t SecondsUntil(int64_t time) {
    return std::max<int64_t>(time - QFNetwork::EstimatedCurrentServerTime(), 0);
}

// What the screens know is that of the day before.
void ForgetSettledDay() {
    GuildBattleDataManager& battle = GuildDataManager::guildBattleInfo();
    GuildDataManager::myGuildInfo().guildBattleServerLogin = false;
    battle.guild_my_info.isNeedUpdate = true;
    battle.guild_my_info.AutoRefreshTimeInit();
    battle.guild_enemy_info.AutoRefreshTimeInit();
}

}  // namespace

void GuildBattleTimeInfoData::SetJsonToData(JSONRef json) {
    constexpr auto kTimer = RefreshInstanceManager::GUILD_BATTLE_FINISH;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const auto isOver = [now](int64_t finish) { return finish >= 0 && finish <= now; };
    // This and the next check look at the times of the previous reply, so both must come before
    // ReadJSON overwrites them.
    if (RefreshInstanceManager::HaveRefreshInstance(kTimer) && guild_battle_daily_account_finish <= now)
        PartyDB::Instance().SetNeedUpdate(PartyDB::SubDB::Base);
    // A finish of 0, as it stands before the first reply, counts as over too.
    if (isOver(guild_battle_daily_account_finish) || isOver(guild_battle_weekly_account_finish)) ForgetSettledDay();

    ReadJSON(json, *this);
    // The small random delay keeps clients from all asking in the same second.
    AskAgain::At<QFReqAccountTimeInfo>(kTimer, guild_battle_daily_account_finish + Random::Int(0, 2));
}

QFGuild::GUILD_BATTLE_STATE GuildBattleTimeInfoData::GetState() const {
    using enum QFGuild::GUILD_BATTLE_STATE;
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // The start belongs to the window and the finish does not, so of two windows that touch, only
    // the later one holds at their border.
    const auto isWithin = [now](int64_t start, int64_t finish) { return start <= now && now < finish; };
    const bool isWeekSettled = isWithin(guild_battle_weekly_block_start, guild_battle_weekly_account_finish);
    const bool isDaySettled = isWithin(guild_battle_daily_account_start, guild_battle_daily_account_finish);
    const bool isBattle = isWithin(guild_battle_daily_battle_start, guild_battle_daily_battle_finish);

    const int32_t week = guild_battle_weekly_schedule_state, day = guild_battle_daily_schedule_state;
    // The week is judged before the day, and these two codes block battles whatever the time is.
    if (week == WEEK_EMERGENCY || week == WEEK_INACTIVE) return BLOCK_GUILD_BATTLE;
    // Any other closed week shows its settlement first, then blocks the time from its start to its
    // block start; outside both, the day's checks below still decide.
    if (week != NORMAL && isWeekSettled) return CALCULATE;
    if (week != NORMAL && isWithin(guild_battle_weekly_battle_start, guild_battle_weekly_block_start))
        return BLOCK_GUILD_BATTLE;
    if (day == DAY_EMERGENCY || day == DAY_INACTIVE) return BLOCK_GUILD_BATTLE;
    if (day != NORMAL && isDaySettled) return CALCULATE;
    if (day != NORMAL && isBattle) return BLOCK_GUILD_BATTLE;

    const bool isWeek = isWithin(guild_battle_weekly_battle_start, guild_battle_weekly_battle_finish);
    // The time between two weeks counts as settlement as well.
    if (!isWeek || isWeekSettled) return CALCULATE;
    if (isBattle) return BATTLE;
    // With battles from 100 to 200 and settlement from 210 to 220, 205 gives BLOCK_GUILD_BATTLE
    // and 215 gives CALCULATE.
    return isDaySettled ? CALCULATE : BLOCK_GUILD_BATTLE;
}

bool GuildBattleTimeInfoData::IsGuildBattleLock() const {
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    return GetState() != QFGuild::GUILD_BATTLE_STATE::BATTLE || now < guild_battle_weekly_battle_start ||
           now > guild_battle_weekly_account_finish;
}

// The earlier finish decides, so one settlement is enough. Before the first reply both are 0 and
// this is true.
bool GuildBattleTimeInfoData::IsRefreshTime() const {
    return QFNetwork::EstimatedCurrentServerTime() >=
           std::min(guild_battle_daily_account_finish, guild_battle_weekly_account_finish);
}

bool GuildBattleTimeInfoData::IsWeeklyLock() const {
    // Compares whole days, so the lock covers the entire day of the block start and the entire day
    // on which the settlement finishes.
    const int64_t today = Util::TimeStampToTotalDays(QFNetwork::EstimatedCurrentServerTime());
    return Util::TimeStampToTotalDays(guild_battle_weekly_block_start) <= today &&
           today <= Util::TimeStampToTotalDays(guild_battle_weekly_account_finish);
}

int32_t GuildBattleTimeInfoData::WeeklyRemainTime() const {
    return static_cast<int32_t>(SecondsUntil(guild_battle_weekly_block_start));
}

std::string GuildBattleTimeInfoData::BattleFinishRemainTime() const {
    return Util::TimeStampToFullyTimeString(SecondsUntil(guild_battle_daily_battle_finish));
}

std::string GuildBattleTimeInfoData::BattleAutoRemainTime() const {
    return Util::TimeStampToFullyTimeString(SecondsUntil(guild_battle_daily_account_finish));
}

std::string GuildBattleTimeInfoData::BattleWeeklyCalculateTime() const {
    return Util::TimeStampToFullyTimeStringDay(SecondsUntil(guild_battle_weekly_account_finish));
}

}  // namespace gh
