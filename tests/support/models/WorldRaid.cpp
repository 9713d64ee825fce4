#include "app/Game.h"
#include "features/worldraid/WorldRaidManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// The login does not tell of it. PlayerTest asks for it if the test did.
JSONObject TellWorldRaid() {
    const WorldRaidUserInfo& me = Game::worldRaidManager().worldRaidUserInfo;
    if (!me.isAttend) return JSONObject::Object({});
    auto told = JSONObject::Object({{"group", me.group_id},
                                    {"kind of reward", me.reward_type},
                                    {"battles", me.battle_count_sum},
                                    {"battles today", me.battle_count},
                                    {"best score", me.best_score},
                                    {"waiting reward", me.isReward}});
    for (const auto& mission : me.MissionState) told.AddField("mission of wave " + std::to_string(mission.Key), true);
    return told;
}

const ClientModel worldRaid("world raid", TellWorldRaid);

}  // namespace
}  // namespace gh
