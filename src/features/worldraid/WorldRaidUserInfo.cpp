#include "features/worldraid/WorldRaidUserInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/JSONRecord.h"
#include "features/social/UserDB.h"
#include "features/tutorials/TutorialManager.h"
#include "features/worldraid/WorldRaidManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const WorldRaidGroupMember* MeInGroup() {
    const auto me =
        Game::worldRaidManager().worldRaidGroupDB.GetGroupMemberInfo(UserStat::MyStat().Userid, UserDB::MyServerId());
    return me.get();
}

}  // namespace

bool WorldRaidUserInfo::IsOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::WorldRaid);
}

void WorldRaidUserInfo::SetJsonToData(JSONRef json) {
    isReward = json["is_reward"].Int32Or(isReward) > 0;
    isAttend = json["is_attend"].Int32Or(isAttend) > 0;
    raid_battle_count_max_today = json["raid_battle_count_max_today"].Int32Or(raid_battle_count_max_today);
    raid_week_today = json["raid_week_today"].Int32Or(raid_week_today);
    if (const JSONRef block = json["raid_member_info"]; !block.IsNull()) SetMemberInfo(block);
}

void WorldRaidUserInfo::SetMemberInfo(JSONRef block) {
    ReadJSON(block, *this);
    const JSONRef states = block["mission_state"];
    if (states.IsNull()) return;
    MissionState.Clear();
    for (const auto& mission : Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer) {
        if (const auto state = WorldRaidDungeonInfo::StateOf(states, mission.Key))
            MissionState.Add(mission.Key, *state);
    }
}

int32_t WorldRaidUserInfo::RemainBossCount() const {
    return Game::RSC().general->max_chance_world_raid - battle_count_sum;
}

int32_t WorldRaidUserInfo::BattlCount() const {
    return std::max(std::min(RemainBossCount(), raid_battle_count_max_today - battle_count), 0);
}

int32_t WorldRaidUserInfo::MyRank() const {
    const WorldRaidGroupMember* me = MeInGroup();
    return me ? me->rankerInfo.rank : 0;
}

int32_t WorldRaidUserInfo::MyScore() const {
    const WorldRaidGroupMember* me = MeInGroup();
    return me ? me->score : 0;
}

}  // namespace gh
