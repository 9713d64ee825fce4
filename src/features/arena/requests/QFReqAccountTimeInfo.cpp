#include "features/arena/requests/QFReqAccountTimeInfo.h"

#include "engine/base/Random.h"
#include "features/arena/RankData.h"
#include "features/guild/GuildDataManager.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/AskAgain.h"

namespace gh {
namespace {

// Each reply arms both timers anew, so the one that is first deals with both leagues.
void RenewSettledLeagues() {
    if (RankData::Instance().ARENA_ACCOUNT_FINISH_TIME() <= 0) RankData::Instance().Renew();
    if (BossRaidInfo::Instance().BOSSRAID_ACCOUNT_FINISH_TIME() <= 0) BossRaidInfo::Instance().Renew();
}

// Clients do not all ask at the same second. Once the results are settled, the next thing to wait for is the new
// league.
void AskOnceSettled(std::string_view timer, int32_t untilSettled, int32_t untilStart) {
    const int32_t wait = untilSettled >= 1 ? untilSettled : untilStart;
    if (wait < 1) return AskAgain::At<QFReqAccountTimeInfo>(timer, 0);
    AskAgain::At<QFReqAccountTimeInfo>(timer, QFNetwork::EstimatedCurrentServerTime() + wait + Random::Int(0, 5),
                                       {.onPassed = RenewSettledLeagues});
}

}  // namespace

void QFReqAccountTimeInfo::ReqAccountTimeInfo(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    arena.SetTimes(json, "_pvp");
    arena.league_state_pvp = json["league_state_pvp"].Int32Or(arena.league_state_pvp);
    BossRaidInfo& boss = BossRaidInfo::Instance();
    boss.SetTimes(json, "_boss");
    boss.league_state_boss = json["league_state_boss"].Int32Or(boss.league_state_boss);

    using Timers = RefreshInstanceManager;
    AskOnceSettled(Timers::PVP_ACCOUNT_FINISH, arena.ARENA_ACCOUNT_FINISH_TIME(), arena.ARENA_LEAGUE_START_TIME());
    AskOnceSettled(Timers::BOSS_ACCOUNT_FINISH, boss.BOSSRAID_ACCOUNT_FINISH_TIME(), boss.BOSSRAID_LEAGUE_START_TIME());
    GuildDataManager::guildBattleInfo().guild_battle_time.SetJsonToData(json);
}

}  // namespace gh
