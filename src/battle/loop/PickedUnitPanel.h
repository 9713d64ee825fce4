/*
 * Declares a battle member that keeps one picked slot with its actor, or one picked pet, and fills
 * skill rows for the hero or the enemy side. It starts with nothing picked and with the hero side
 * as its presentation type.
 */
#pragma once

#include "battle/loop/BattleMember.h"

namespace gh {

class BattleSquadSlot;
class GameObject;
class QFPetActor;
class QFPetInstance;
class QFUnitInstance;
class Sprite;
class UnitActor;
struct ActiveSkill;

// The unit or pet that the player holds while a wave waits, and the panel that tells its skills.
class PickedUnitPanel : public BattleMember {
public:
    using BattleMember::BattleMember;

    enum class SkillPresentationType { HERO, ENEMY };

    // A bare pointer, unlike the two Refs below, so the field itself can't tell whether the slot
    // still exists.
    BattleSquadSlot* selected_BS_Slot = nullptr;
    Ref<UnitActor> selected_UA;
    Ref<QFPetActor> selected_PetActor;

    void SetSelected_UA(UnitActor& actor);
    void UnsetSelected_UA();
    void SetSelectUp_PetActor(QFPetActor* actor);
    void SetSelectDown_PetActor();

    void HideSkillPresentation(bool bHide);

private:
    void SetSkillText(BattleSquadSlot& slot);
    float FillSkillRow(const GameObject& row, const ActiveSkill& skill, QFUnitInstance& unit, int32_t coolTime);
    void UnsetSkillText();
    void SetPetSkillText(const QFPetInstance& pet, SkillPresentationType side);
    void Show(SkillPresentationType side, Sprite& otherFrame);

    SkillPresentationType skillPresType = SkillPresentationType::HERO;
};

}  // namespace gh
