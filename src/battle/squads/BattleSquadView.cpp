// Where a squad stands in the scene, and what is shown of all its slots at once.

#include <cmath>
#include <string>

#include "battle/presentation/EFInfo.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"

namespace gh {

// --- The camp

void BattleSquad::FindCamp() {
    const std::string camp = type == TYPE::HERO ? "Battle/HeroCamp/" : "Battle/EnemyCamp/";
    const bool inBattle = use_type == USE_TYPE::FOR_BATTLE;
    for (size_t index = 0; index < campSlot.size(); ++index) {
        const std::string path = camp + std::to_string(index + 1);
        campSlot[index] = inBattle ? GameObject::FindInScenes(path) : Battlefield::PreviewRoot().Find("Popup/" + path);
        if (inBattle && type == TYPE::HERO && campSlot[index]) campBoard[index] = campSlot[index]->Find("Board");
    }
}

GameObject* BattleSquad::GetCamp(int index) const {
    if (index < 0 || index > SquadMaxIndex) throw ArgumentError("The camp has no place " + std::to_string(index));
    return campSlot[static_cast<size_t>(index)];
}

GameObject* BattleSquad::GetCampBoard(int index) const {
    if (index < 0 || index > SquadMaxIndex || type != TYPE::HERO) {
        throw ArgumentError("The camp has no board " + std::to_string(index));
    }
    return campBoard[static_cast<size_t>(index)];
}

Vector3 BattleSquad::CampPosition(int index) const {
    return Required(GetCamp(index), "A place of the camp").Position();
}

// A skill that was turned on other targets may name a place at which no box begins.
Vector3 BattleSquad::GetTargetBoxPos(int index) const {
    if (index + BATTLE_SQUAD_COLUMN + 1 > SquadMaxIndex) return CampPosition(index);
    const Vector3 corner = CampPosition(index), opposite = CampPosition(index + BATTLE_SQUAD_COLUMN + 1);
    const float halfWidth = std::abs(corner.x - opposite.x) * 0.5f, halfDepth = std::abs(corner.z - opposite.z) * 0.5f;
    return {type == TYPE::HERO ? corner.x - halfWidth : corner.x + halfWidth, corner.y, corner.z - halfDepth};
}

// --- Status bars

void BattleSquad::UpdateBattleUIs(const Camera& guiCamera, const Camera& battleMapCamera) {
    for (BattleSquadSlot* slot : squad) {
        if (slot->IsExistLivingUnit()) slot->bar.Follow(guiCamera, battleMapCamera);
    }
}

void BattleSquad::HideBattleUIs(bool bHide) {
    if (bHide) return HideBSUIs(true);
    RepositionBattleUIs();
    for (BattleSquadSlot* slot : Dead()) slot->bar.BSUI_visible(false);
}

void BattleSquad::RepositionBattleUIs() {
    for (BattleSquadSlot* slot : Living()) slot->bar.BSUI_visible(true);
}

void BattleSquad::HideBSUIs(bool bHide) {
    for (BattleSquadSlot* slot : Occupied()) slot->bar.BSUI_visible(!bHide);
}

void BattleSquad::UnsetBattleUIs() {
    for (BattleSquadSlot* slot : squad) slot->bar.UnsetBattleUI();
}

void BattleSquad::UpdateSquadStatUI() {
    for (BattleSquadSlot* slot : Occupied()) {
        if (!slot->bar.bsuiObject || !slot->Unit()) continue;
        slot->SetHP_DIR(slot->HP());
        slot->SetSHIELD_DIR(slot->SHIELD());
    }
}

// --- Reward bars

void BattleSquad::SetRewardUIs() {
    for (BattleSquadSlot* slot : squad) slot->rewardBar.SetRewardUI();
}

void BattleSquad::UnsetRewardUIs() {
    for (BattleSquadSlot* slot : squad) slot->rewardBar.UnsetRewardUI();
}

void BattleSquad::HideRewardUIs(bool bHide) {
    for (BattleSquadSlot* slot : squad) slot->rewardBar.SRUI_visible(!bHide);
}

void BattleSquad::RepositionRewardUIs() {
    HideRewardUIs(false);
}

// --- Counters, drops, models and effects

void BattleSquad::SetSkllCounterUIs() {
    for (BattleSquadSlot* slot : Occupied()) slot->counters.SetSkillCounterUI();
}

void BattleSquad::SetBonusMobUIs() {
    for (BattleSquadSlot* slot : Occupied()) slot->counters.SetBonusMobUI();
}

void BattleSquad::UnsetBonusMobUIs() {
    for (BattleSquadSlot* slot : Occupied()) slot->counters.UnsetBonusMobUI();
}

void BattleSquad::ReduceBonusMobCounts() {
    for (BattleSquadSlot* slot : Occupied()) slot->counters.ReduceBonusMobCount();
}

void BattleSquad::SetDropItems() {
    for (BattleSquadSlot* slot : Occupied()) slot->drop.SetDropItem();
}

void BattleSquad::SetMotion(CHAR_ANI_STATE aniState) {
    for (const BattleSquadSlot* slot : Occupied()) {
        if (ZORCharAnimation* driver = slot->CA()) driver->SetAniState(aniState);
    }
}

void BattleSquad::PetBuffEffect(bool bBuff) {
    for (BattleSquadSlot* slot : Living())
        slot->effects.Play(bBuff ? &EFInfo::effectPetBuff : &EFInfo::effectPetDebuff);
}

}  // namespace gh
