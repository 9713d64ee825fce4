#include "features/tower/TowerInfoDB.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TowerRows.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/events/EventInstance.h"
#include "features/tower/HellModeInfo.h"
#include "net/replies/Reading.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// The row whose one name is known tells the other.
int32_t OtherSlotName(int32_t TowerUnitRandomSlot::* known, int32_t name, int32_t TowerUnitRandomSlot::* other) {
    const auto& slots = Game::RSC().tower_unit_random_slot->list;
    const auto slot = std::ranges::find(slots, name, known);
    return slot == slots.end() ? 1 : (*slot).*other;
}

bool IsAutoRepeatUnlocked(int32_t achievementId, std::string_view refusal) {
    const auto achievement = AchievementManager::GetAchievementByRscId(achievementId);
    if (achievement && achievement->Rewardable()) return true;
    GameUI::ToastPopupMessegeWithTextID(refusal);
    return false;
}

int32_t ShownMode(int32_t mode) {
    return mode == TowerInfoDB::DISABLE ? TowerInfoDB::NORMAL : mode;
}

}  // namespace

TowerInfoDB::TowerInfoDB() {
    Init();
}

TowerInfoDB::~TowerInfoDB() = default;

void TowerInfoDB::Init() {
    m_towerInfo[NORMAL] = std::make_unique<TowerModeInfo>(NORMAL, "normal_mode", "friend_tower_state");
    m_towerInfo[HARD] = std::make_unique<TowerModeInfo>(HARD, "hard_mode", "friend_tower_hard_state");
    m_towerInfo[HELL] = std::make_unique<HellModeInfo>(HELL, "hell_mode", "friend_tower_hell_state");
    m_towerResetTime = 0;
}

// The normal mode is open unless it says otherwise.
void TowerInfoDB::SetJsonToData(JSONRef reply) {
    m_towerResetTime = CommonPacket::TimeStampOr(reply["next_update_time"], m_towerResetTime);
    SetTowerOpenByTowerMode(NORMAL, true);
    for (const auto& mode : m_towerInfo) mode->SetJsonToData(reply);
}

bool TowerInfoDB::IsRefresh() const {
    return Hell().IsRefreshTime();
}

// --- The record of a mode

TowerModeInfo* TowerInfoDB::GetTowerModeInfoByTowerMode(int32_t mode) const {
    return mode >= NORMAL && mode <= HELL ? m_towerInfo[mode].get() : nullptr;
}

HellModeInfo& TowerInfoDB::Hell() const {
    return static_cast<HellModeInfo&>(*m_towerInfo[HELL]);
}

bool TowerInfoDB::IsTowerOpenByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info && info->IsTowerOpen;
}

void TowerInfoDB::SetTowerOpenByTowerMode(int32_t mode, bool isOpen) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->IsTowerOpen = isOpen;
}

int32_t TowerInfoDB::GetStageIdByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info ? info->TowerStageId : 0;
}

void TowerInfoDB::SetStageIdByTowerMode(int32_t mode, int32_t stageId) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->TowerStageId = stageId;
}

int32_t TowerInfoDB::GetFloorIdByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info ? info->TowerFloor : 0;
}

void TowerInfoDB::SetFloorByTowerMode(int32_t mode, int32_t floor) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->TowerFloor = floor;
}

const std::vector<UserFloorPositionData>* TowerInfoDB::GetUserFloorPositionDataByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info ? &info->friends : nullptr;
}

// --- What has been achieved

int32_t TowerInfoDB::GetTowerClearStateByTowerMode(int32_t mode, int32_t floor) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(ShownMode(mode));
    return info ? info->GetTowerClearState(floor) : -1;
}

bool TowerInfoDB::GetTowerClearStateMissionByTowerMode(int32_t mode, int32_t floor, int32_t mission) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(ShownMode(mode));
    return info && info->GetTowerClearStateByMission(floor, mission);
}

int32_t TowerInfoDB::CostOf(const Stage& stage, int32_t floor) const {
    const int32_t achieved = GetTowerClearStateByTowerMode(GetTowerModeByStageLevel(stage.lv), floor);
    if (achieved == TowerClearInfo::m_maxClearCount) return 0;
    return EventInstance::ApplyEvent(EventInstance::EventType::ACTION_POINT_TOWER, stage.cost);
}

void TowerInfoDB::SetTowerClearStateByTowerMode(int32_t mode, int32_t floor, int32_t count) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->SetTowerClearState(floor, count);
}

void TowerInfoDB::SetTowerClearStateJsonByTowerMode(int32_t mode, int32_t floor, JSONRef reply) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->SetTowerClearStateByJson(floor, reply);
}

bool TowerInfoDB::CheckTowerPerfectClearByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info && info->CheckTowerPerfectClear();
}

bool TowerInfoDB::IsPerfectClearByTowerMode(int32_t mode) const {
    const TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode);
    return info && info->IsTowerPerfectClear;
}

void TowerInfoDB::SetPerfectClearByTowerMode(int32_t mode, bool isPerfect) {
    if (TowerModeInfo* info = GetTowerModeInfoByTowerMode(mode)) info->IsTowerPerfectClear = isPerfect;
}

void TowerInfoDB::SetHellMissionCondition(bool nobodyDied) {
    Hell().IsNotDieHero = nobodyDied;
}

bool TowerInfoDB::IsNotDieHero() const {
    return Hell().IsNotDieHero;
}

// --- The slots for drawn heroes

int32_t TowerInfoDB::GetSlotIdBySlotIndex(int32_t slotIndex) {
    return OtherSlotName(&TowerUnitRandomSlot::slot_index, slotIndex, &TowerUnitRandomSlot::slot);
}

int32_t TowerInfoDB::GetSlotIndexBySlotId(int32_t slotId) {
    return OtherSlotName(&TowerUnitRandomSlot::slot, slotId, &TowerUnitRandomSlot::slot_index);
}

// --- Auto-repeat

bool TowerInfoDB::IsNormalTowerAutoBattle() {
    return IsAutoRepeatUnlocked(Game::RSC().general->tower_normal_perfect_clear_achievement_id,
                                "TowerDungeonPartySelectUIPopupState_AutoPlayNotUse");
}

bool TowerInfoDB::IsHardTowerAutoBattle() {
    return IsAutoRepeatUnlocked(Game::RSC().general->tower_hard_perfect_clear_achievement_id,
                                "TowerDungeonPartySelectUIPopupState_HardAutoPlayNotUse");
}

}  // namespace gh
