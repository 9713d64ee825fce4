/*
 * Tells the player's own arena standing, the opponents on offer and the attacks on the defence
 * log, all read from the one RankData instance.
 */
#include "features/arena/RankData.h"
#include "features/social/User.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellArena() {
    const RankData& arena = RankData::Instance();
    const RankerInfo& mine = arena.arenaMyInfo->rankerInfo;
    auto matches = JSONObject::Object(), attacks = JSONObject::Object();
    // Opponents go by user id, but the attacks below by log index, so that two attacks by the same
    // user stay two entries.
    for (const auto& opponent : arena.ArenaVersusList) AddThing(matches, opponent->userid, opponent->rankerInfo.state);
    for (const auto& attacker : arena.ArenaDefenceLogList)
        AddThing(attacks, attacker->rankerInfo.defence_log_index, attacker->rankerInfo.state);
    // "reward waits" turns the stored flag round: it is true as long as arenaLastRewareded is
    // false.
    return JSONObject::Object({{"score", mine.score},
                               {"rank", mine.rank},
                               {"grade", mine.grade},
                               {"former grade", mine.prev_grade},
                               {"reward waits", !arena.arenaLastRewareded},
                               {"matches", matches},
                               {"attacks", attacks}});
}

const ClientModel arena("arena", TellArena);

}  // namespace
}  // namespace gh
