#include "features/tower/TowerModeInfo.h"

#include <algorithm>
#include <string>

#include "data/schema/DungeonRows.h"
#include "features/stages/DungeonDB.h"
#include "net/replies/Reading.h"

namespace gh {

// --- One floor

void TowerClearInfo::SetJsonToData(JSONRef value) {
    if (value.Type() == JSONType::Number) return SetClearState(value.Int32());
    for (int32_t mission = 1; mission <= m_maxClearCount; ++mission)
        clearInfo[mission - 1] = value[std::to_string(mission)].Int32Or(clearInfo[mission - 1]);
}

void TowerClearInfo::SetClearState(int32_t count) {
    for (int32_t mission = 0; mission < std::min(count, m_maxClearCount); ++mission) clearInfo[mission] = 1;
}

int32_t TowerClearInfo::GetTowerClearState() const {
    return static_cast<int32_t>(std::ranges::count_if(clearInfo, [](int32_t state) { return state > 0; }));
}

bool TowerClearInfo::GetTowerClearMissionState(int32_t mission) const {
    return mission >= 1 && mission <= m_maxClearCount && clearInfo[mission - 1] > 0;
}

// --- The floors of a mode

std::vector<Stage*> TowerModeInfo::Stages() const {
    std::vector<Stage*> stages;
    for (Dungeon* dungeon : DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::TOWER_OF_TREASURE)) {
        for (Stage& stage : dungeon->list) {
            if (stage.lv == TowerMode + 1) stages.push_back(&stage);
        }
    }
    return stages;
}

const TowerClearInfo* TowerModeInfo::FindClearInfo(int32_t floor) const {
    const auto record = std::ranges::find(m_clearState, floor, &TowerClearInfo::floor);
    return record == m_clearState.end() ? nullptr : &*record;
}

TowerClearInfo& TowerModeInfo::ClearInfoOf(int32_t floor) {
    const auto record = std::ranges::find(m_clearState, floor, &TowerClearInfo::floor);
    return record == m_clearState.end() ? m_clearState.emplace_back(floor) : *record;
}

int32_t TowerModeInfo::GetTowerClearState(int32_t floor) const {
    const TowerClearInfo* record = FindClearInfo(floor);
    return record ? record->GetTowerClearState() : -1;
}

bool TowerModeInfo::GetTowerClearStateByMission(int32_t floor, int32_t mission) const {
    const TowerClearInfo* record = FindClearInfo(floor);
    return record && record->GetTowerClearMissionState(mission);
}

bool TowerModeInfo::CheckTowerPerfectClear() const {
    return m_clearState.size() == Stages().size() && std::ranges::all_of(m_clearState, &TowerClearInfo::IsPerfectClear);
}

// --- Replies

void TowerModeInfo::SetJsonToData(JSONRef reply) {
    if (const JSONRef block = reply[modeKey_]; !block.IsNull()) SetTowerModeInfo(block);
    if (const JSONRef list = reply[friendKey_]; !list.IsNull()) SetFriendTowerModeInfo(list);
}

void TowerModeInfo::SetTowerModeInfo(JSONRef block) {
    if (const JSONRef open = block["mode_open"]; !open.IsNull()) IsTowerOpen = CommonPacket::Flag(open);
    TowerStageId = block["stage_id"].Int32Or(TowerStageId);
    TowerFloor = block["floor"].Int32Or(TowerFloor);
    SetClearStateByJson(block);
}

void TowerModeInfo::SetClearStateByJson(JSONRef block) {
    const JSONRef states = block["clear_state"];
    if (states.IsNull()) return;
    m_clearState.clear();
    for (int32_t floor = 1; floor <= states.Count(); ++floor) {
        if (const JSONRef state = states[std::to_string(floor)]; !state.IsNull())
            m_clearState.emplace_back(floor).SetJsonToData(state);
    }
}

void TowerModeInfo::SetFriendTowerModeInfo(JSONRef list) {
    friends.clear();
    for (const JSONRef entry : CommonPacket::Elements(list)) {
        const int32_t floor = entry["floor"].Int32();
        if (floor != 0) friends.push_back({entry["friend_user_id"].Int64(), floor});
    }
}

void TowerModeInfo::SetTowerClearState(int32_t floor, int32_t count) {
    ClearInfoOf(floor).SetClearState(count);
}

// The missions stand under the floor's number, and may stand beside it too.
void TowerModeInfo::SetTowerClearStateByJson(int32_t floor, JSONRef reply) {
    const JSONRef states = reply["clear_state"];
    if (const JSONRef state = states[std::to_string(floor)]; !state.IsNull()) ClearInfoOf(floor).SetJsonToData(state);
    if (FindClearInfo(floor)) ClearInfoOf(floor).SetJsonToData(reply);
}

}  // namespace gh
