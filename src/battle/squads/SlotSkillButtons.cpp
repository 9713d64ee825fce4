/*
 * Keeps a unit's skill buttons on the battle panel in step with whether the unit may use its
 * skills now. Panel() decides whether the slot has buttons at all, and the public methods do
 * nothing when it gives null. Discovering and covering test opposite conditions, so ShowState()
 * can call both for a living unit and just one of them takes effect.
 */
#include "battle/squads/SlotSkillButtons.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/BattleSquadSlot.h"
#include "engine/controls/Sprite.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

SkillPanel* SlotSkillButtons::Panel() const {
    Battle* battle = Battle::Instance();
    if (!battle || slot_.use_type != SquadUse::FOR_BATTLE || slot_.OwnerSlot()) return nullptr;
    return &battle->ATB.PanelOf(*slot_.GetBattleSquad());
}

// Callers must have found a panel first, since Panel() is dereferenced here without a test. The
// share goes back to 1 so that a cover which is shown again is whole.
void SlotSkillButtons::SetCover(int skillIndex, bool shown) const {
    if (Sprite* cover = Panel()->GetCooltime_S_spr(slot_, skillIndex)) {
        cover->visibleShare = 1;
        cover->hidden = !shown;
    }
}

void SlotSkillButtons::DiscoverSkillButtons() {
    if (!Panel() || !slot_.IsUnitStateSkillAvailable()) return;
    for (int index = 0; index < kButtons; ++index) {
        // A skill that is still cooling has its progress drawn instead; only one that has cooled
        // loses its cover.
        slot_.GetSkillCooltime(index).IsFlowing() ? Panel()->ShowCoolTime(slot_, index) : SetCover(index, false);
    }
    Panel()->HideDebuffIcon(slot_, true);
}

void SlotSkillButtons::CoverSkillButtons() {
    constexpr float debuffIconSize = 51.6f;
    if (!Panel() || slot_.IsUnitStateSkillAvailable()) return;
    // A unit with one skill gets a cover on button 0, while that of button 1 is hidden, as 1 < 1
    // is false.
    for (int index = 0; index < kButtons; ++index) SetCover(index, index < slot_.SkillCount());
    // Zero means that no seal is at work, and the icon is then left alone. Icon numbers run one
    // ahead of the seal types, so seal 1 takes icon 2.
    if (const int32_t seal = slot_.GetSkillBlockType()) {
        ZORIconCreater::SetZORIcon(ZORIconCreater::BUFF_ICON, Panel()->GetDebuffIconTrans(slot_), seal + 1,
                                   debuffIconSize, debuffIconSize);
    }
}

// The buttons of a sealed unit stay covered.
void SlotSkillButtons::ShowCoolTimePassed(int skillIndex) {
    if (Panel() && slot_.IsUnitStateSkillAvailable()) Panel()->ShowCoolTime(slot_, skillIndex);
}

void SlotSkillButtons::ShowSkillReady(int skillIndex) {
    if (!Panel() || !slot_.IsUnitStateSkillAvailable()) return;
    SetCover(skillIndex, false);
    Panel()->PlaySkillAvailable(slot_, skillIndex);
}

void SlotSkillButtons::ShowState() {
    SkillPanel* panel = Panel();
    if (!panel) return;
    const bool isFallen = slot_.IsDiedUnit();
    panel->HideBlindIcon(slot_, !isFallen);
    if (isFallen) {
        panel->HideDebuffIcon(slot_, true);
        panel->HideSkillTurnText(slot_);
        panel->HideSkillCoolGauge(slot_, false);
    } else {
        panel->ShowSkillTurnText(slot_);
        DiscoverSkillButtons();
        CoverSkillButtons();
    }
}

}  // namespace gh
