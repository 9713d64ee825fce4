/*
 * Keeps the state of one base: who defends it, how many points are gone, which mates attack it now
 * and which heroes its defender lends. A reply enters through SetJsonToData, which turns a base
 * without a defender into a taken one. For a defended base it leaves base_state alone; the list
 * that holds the base derives that from GetLife. Attack notices and lent heroes age by the
 * estimated server time.
 */
#include "features/guildbattle/GuildBattleBaseData.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildBattleRows.h"
#include "net/QFNetwork.h"

namespace gh {

bool GuildBattleNotiData::IsNoti() const {
    // With a checkTime of 600, an attack begun at 1000 counts up to 1599 and is over at 1600.
    return QFNetwork::EstimatedCurrentServerTime() < date_start_time + checkTime;
}

GuildBattleBaseData::GuildBattleBaseData(const GuildBattleUniStageInfo& row, bool gate)
    : stageInfo(&row), battle_index(row.position_index), isGate(gate) {}

int32_t GuildBattleBaseData::GetLife() const {
    // The clamp keeps the result between 0 and defence_count: of 100 points, an occupy_count of
    // 130 leaves 0, not -30.
    return stageInfo->defence_count - std::clamp(occupy_count, 0, stageInfo->defence_count);
}

int32_t GuildBattleBaseData::GetTotalWaveContribution() const {
    return stageInfo->wave1_score + stageInfo->wave2_score + stageInfo->wave3_score;
}

void GuildBattleBaseData::DeleteBaseData() {
    defence_userId = 0;
    occupy_state = opendWaveMax;
    // Brings GetLife to 0, so that a later recount from life also finds the base taken.
    occupy_count = stageInfo->defence_count;
    base_state = QFGuild::GUILD_BATTLE_BASE_STATE::OCCUPY;
}

void GuildBattleBaseData::SetJsonToData(JSONRef json) {
    ReadJSON(json, *this);
    if (defence_userId <= 0) DeleteBaseData();
}

// --- The attackers

void GuildBattleBaseData::SetJsonToBattleNotiData(JSONRef json) {
    noti_data_list.clear();
    ReadJSON(json["noti_list"], noti_data_list);
    // Notices that had already run out when the reply came are dropped at once.
    IsNotiDataUpdate();
}

bool GuildBattleBaseData::IsNotiDataToUserId(int64_t userId) const {
    return std::ranges::count(noti_data_list, userId, &GuildBattleNotiData::user_id) > 0;
}

bool GuildBattleBaseData::AddNotiDataToUserId(int64_t userId) {
    if (IsNotiDataToUserId(userId)) return false;
    noti_data_list.push_back({userId, QFNetwork::EstimatedCurrentServerTime()});
    return true;
}

bool GuildBattleBaseData::RemoveNotiDataToUserId(int64_t userId) {
    return std::erase_if(noti_data_list, [userId](const auto& attack) { return attack.user_id == userId; }) > 0;
}

bool GuildBattleBaseData::IsNotiDataUpdate() {
    return std::erase_if(noti_data_list, [](const auto& attack) { return !attack.IsNoti(); }) > 0;
}

// --- The lent heroes

bool GuildBattleBaseData::IsDispatchUpdate() const {
    return QFNetwork::EstimatedCurrentServerTime() >= baseDispatchUnitUpdateTime;
}

void GuildBattleBaseData::SetJsonToBaseUnitInfoData(std::vector<int64_t> heroIds) {
    baseDispatchUnit = std::move(heroIds);
    baseDispatchUnitUpdateTime =
        QFNetwork::EstimatedCurrentServerTime() + Game::RSC().guild_battle_info->guild_battle_dispatch_refresh_time;
}

}  // namespace gh
