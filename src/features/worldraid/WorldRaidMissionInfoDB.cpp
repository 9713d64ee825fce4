#include "features/worldraid/WorldRaidMissionInfoDB.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "features/worldraid/WorldRaidManager.h"
#include "net/replies/GoodsLists.h"

namespace gh {

void WorldRaidMissionInfoDB::BattleInit() {
    missions_.clear();
    for (const auto& mission : Game::worldRaidManager().worldRaidDungeonInfo.MissionStateServer)
        missions_.push_back({.waveId = mission.Key, .missionId = mission.Value});
}

void WorldRaidMissionInfoDB::WaveInit(const BattleSquad& heroSquad, const BattleSquad& enemySquad) {
    dieCount = rebirthCount = useTurn = samePositions_ = 0;
    unhurt_.clear();
    auto heroes = heroSquad.Occupied();
    heroes.erase_if([](const BattleSquadSlot* slot) { return slot->isSummoned; });  // In an earlier wave.
    attributes_ = CountAttributes(heroes);
    const auto enemies = enemySquad.Occupied();
    for (const BattleSquadSlot* hero : heroes) {
        unhurt_.push_back(hero->GetUnitId());
        samePositions_ += static_cast<int32_t>(
            std::ranges::count(enemies, hero->GetSlotCampBoardIndex(), &BattleSquadSlot::GetSlotCampBoardIndex));
    }
}

bool WorldRaidMissionInfoDB::IsFulfilled(WorldRaidMissionInfo::MISSION_TYPE mission) const {
    constexpr int32_t kMostTurns = 25, kWantedAttributes = 5;
    switch (mission) {
        using enum WorldRaidMissionInfo::MISSION_TYPE;
        case NOT_DIE_HERO: return dieCount == 0;
        case NOT_REBIRTH_HERO: return rebirthCount == 0;
        case UNDER_25_TURN: return useTurn <= kMostTurns;
        case FIVE_ATTRIBUTE: return attributes_ >= kWantedAttributes;
        case NOT_DAMAGED_ONE: return !unhurt_.empty();
        case NOT_SAME_POS: return samePositions_ == 0;
    }
    return false;
}

void WorldRaidMissionInfoDB::ClearCheck(int32_t waveId) {
    for (WorldRaidMissionInfo& mission : missions_) {
        if (mission.waveId == waveId)
            mission.isClear = IsFulfilled(WorldRaidMissionInfo::MISSION_TYPE{mission.missionId});
    }
}

bool WorldRaidMissionInfoDB::IsClearByWaveId(int32_t waveId) const {
    return std::ranges::any_of(missions_,
                               [=](const auto& mission) { return mission.waveId == waveId && mission.isClear; });
}

JSONObject WorldRaidMissionInfoDB::GetJSON() const {
    auto cleared = JSONObject::Array();
    for (const WorldRaidMissionInfo& mission : missions_) {
        if (mission.isClear) cleared.Add(JSONObject::Object({{std::to_string(mission.waveId), mission.missionId}}));
    }
    return cleared;
}

void WorldRaidMissionInfoDB::SetJsonToData(JSONRef rewardBlock) {
    MissionReward.clear();
    if (rewardBlock.IsNull() || rewardBlock.Count() == 0) return;
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, rewardBlock, /*isSummonMission=*/false);
    MissionReward = CommonPacket::AddUpGoods(std::move(gains));
}

}  // namespace gh
