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
    if (RankData::Instance().league.UntilSettled() <= 0) RankData::Instance().Renew();
    if (BossRaidInfo::Instance().league.UntilSettled() <= 0) BossRaidInfo::Instance().Renew();
}

// Clients do not all ask at the same second. Once the results are settled, the next thing to wait for is the new
// league.
void AskOnceSettled(std::string_view timer, const LeagueTimes& league) {
    const int32_t wait = league.UntilSettled() >= 1 ? league.UntilSettled() : league.UntilStart();
    if (wait < 1) return AskAgain::At<QFReqAccountTimeInfo>(timer, 0);
    AskAgain::At<QFReqAccountTimeInfo>(timer, QFNetwork::EstimatedCurrentServerTime() + wait + Random::Int(0, 5),
                                       {.onPassed = RenewSettledLeagues});
}

}  // namespace

void QFReqAccountTimeInfo::ReqAccountTimeInfo(JSONRef json, QFNetResult&) {
    LeagueTimes &arena = RankData::Instance().league, &boss = BossRaidInfo::Instance().league;
    arena.Read(json, "_pvp", PushManager::PUSH_TYPE::ARENA_END);
    boss.Read(json, "_boss", PushManager::PUSH_TYPE::BOSSRAID_END);

    using Timers = RefreshInstanceManager;
    AskOnceSettled(Timers::PVP_ACCOUNT_FINISH, arena);
    AskOnceSettled(Timers::BOSS_ACCOUNT_FINISH, boss);
    GuildDataManager::guildBattleInfo().guild_battle_time.SetJsonToData(json);
}

}  // namespace gh
