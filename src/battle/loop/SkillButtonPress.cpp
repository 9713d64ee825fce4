/*
 * Turns pointer events on skill buttons into either a tap that chooses a skill or a hold that
 * opens its description. The three event handlers pass through Follow, which records the press and
 * the view to open, and UpdateSkillInfo opens that view once the hold is long enough. m_targetObj
 * is the shared sign of a press still undecided: it is cleared when the press ends or its view has
 * been called. A tap then goes on to the standby or the fight rules, depending on the battle's
 * state.
 */
#include "battle/loop/SkillButtonPress.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/loop/SkillInfoBox.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/input/Input.h"

namespace gh {

namespace {

constexpr float kHoldSeconds = 0.5f;

GameObject* TargetOf(const POINTER_INFO& pointer) {
    return pointer.target ? &pointer.target->Object() : nullptr;
}

}  // namespace

void SkillButtonPress::OnSkillButtonEvent(const POINTER_INFO& pointer, int column, int skill) {
    // Judged before Follow, because a lift makes Follow clear m_targetObj, and no tap could be
    // recognised afterwards.
    const bool isTap = pointer.IsTap() && m_targetObj && m_targetObj == TargetOf(pointer) && !HasBeenHeld();
    Follow(pointer, &SkillButtonPress::ViewHeroSkill, column, skill);
    if (isTap) Tap(battle.ATB.heroPanel.SlotOf(column), skill);
}

void SkillButtonPress::OnEnemySkillButtonEvent(const POINTER_INFO& pointer, int column, int skill) {
    // Enemy buttons have no tap: a short press ends here without choosing anything.
    Follow(pointer, &SkillButtonPress::ViewEnemySKill, column, skill);
}

void SkillButtonPress::OnWorldBossSkillButton(const POINTER_INFO& pointer) {
    Follow(pointer, &SkillButtonPress::ViewWorldBossSkill, 0, 0);
}

void SkillButtonPress::Follow(const POINTER_INFO& pointer, View view, int column, int skill) {
    if (pointer.event == PointerEvent::PRESS) {
        m_targetObj = TargetOf(pointer);
        ini_time = Time::ExactGameTime();
        view_ = view;
        // Holds the column of either side; view_ decides which panel it is looked up in.
        m_hero_index = column;
        m_skill_index = skill;
    } else if (pointer.IsLift() || pointer.event == PointerEvent::MOVE_OFF) {
        UnviewSkill();
    }
}

bool SkillButtonPress::HasBeenHeld() const {
    // The limit grows with the time scale because the clock counts game time. At scale 2 the press
    // needs 0.5 * 2 = 1 game second, which is still half a real second.
    return Time::ExactGameTime() - ini_time >= kHoldSeconds * Time::TimeScale();
}

// A button that is disabled or hidden under the finger doesn't tell of the lift.
void SkillButtonPress::UpdateSkillInfo() {
    // The frame of the lift is let through, so that the target is still there when the button's
    // own lift event is judged as a tap.
    if (!Input::PrimaryHeld() && !Input::PrimaryWentUp()) {
        if (m_targetObj || isOnSkillInfo) UnviewSkill();
        return;
    }
    if (isOnSkillInfo || !m_targetObj || !HasBeenHeld()) return;
    (this->*view_)();
    // Cleared even if the view found no skill to show, so a long press on such a button doesn't
    // count as a tap when it ends.
    m_targetObj = nullptr;
}

// --- A tap

void SkillButtonPress::Tap(BattleSquadSlot* slot, int skill) {
    if (battle.state == BATTLE_STATE::WAVE_MOVE_STANDBY)
        TapInStandby(slot, skill);
    else if (battle.state == BATTLE_STATE::FIGHTING || !BattleTutorial::IsLeadingPlayer())
        TapInFight(slot, skill);
}

// A sealed hero's button starts the wave as well, or a squad of sealed heroes could never start it.
void SkillButtonPress::TapInStandby(BattleSquadSlot* slot, int skill) {
    ActiveSkillChoice& choice = battle.ATB.choice;
    // The result isn't needed here: the tests below decide whether the wave starts.
    choice.SelectHeroSkill(slot, skill, true);
    if (choice.IsSelectHeroSkillPossible(slot, skill)) {
        battle.StartFighting();
        BattleDisplay::HideSkillGuide();
    } else if (choice.IsSelectHeroSkillSealed(slot)) {
        battle.StartFighting();
    }
}

void SkillButtonPress::TapInFight(BattleSquadSlot* slot, int skill) {
    ActiveSkillChoice& choice = battle.ATB.choice;
    const SelectedActiveSkillInfo tapped{slot, skill};
    // Both tests must see the choice as it was before this tap, so they come ahead of
    // SelectHeroSkill.
    if (choice.IsCancelReservedHeroSkill(slot, skill) && choice.IsSelectHeroSkillPossible(slot, skill))
        choice.preveHeroSel = {};

    const bool isInWave = battle.state == BATTLE_STATE::FIGHTING || battle.state == BATTLE_STATE::ENEMY_DISAPPEARANCE;
    // After an accepted choice, the tap is remembered if the enemies' total HP is already zero;
    // otherwise the memory is emptied. A refused choice leaves it as it was.
    if (choice.SelectHeroSkill(slot, skill, true) && isInWave)
        choice.preveHeroSel = battle.enemySquad.IsHPTotalZero() ? tapped : SelectedActiveSkillInfo{};
    BattleDisplay::HideSkillGuide();
}

// --- A hold

void SkillButtonPress::ViewHeroSkill() {
    BattleSquadSlot* slot = battle.ATB.heroPanel.SlotOf(m_hero_index);
    // SlotOf may give null, so the slot is used only after the skill has been found.
    const ActiveSkill* skill = SelectedActiveSkillInfo{slot, m_skill_index}.skill();
    if (!skill) return;

    // Over the outer columns the box moves inwards, to stay on the screen.
    float x = battle.ATB.heroPanel.GetFrameTrans(m_hero_index)->localPosition.x;
    // With a box 300 wide, the first column's x of -250 becomes -100, and the last column's 250
    // becomes 100.
    const float halfWidth = battle.hud.skillInfoBoxObject->Get<Sprite>("").width / 2;
    if (m_hero_index == 0) x += halfWidth;
    if (m_hero_index == SkillPanel::ATB_SLOT_MAX - 1) x -= halfWidth;
    battle.skillInfo.PlaySkillInfo(*skill, slot->Unit(), x, &slot->GetSkillCooltime(m_skill_index));
    isOnSkillInfo = true;
}

void SkillButtonPress::ViewEnemySKill() {
    BattleSquadSlot* slot = battle.ATB.enemyPanel.SlotOf(m_hero_index);
    const ActiveSkill* skill = SelectedActiveSkillInfo{slot, m_skill_index}.skill();
    if (!skill) return;
    battle.skillInfo.PlaySkillInfo(*skill, nullptr, SkillInfoBox::kUsualPlace, &slot->GetSkillCooltime(m_skill_index));
    isOnSkillInfo = true;
}

void SkillButtonPress::ViewWorldBossSkill() {
    // Needs the pressed object itself, which is why UpdateSkillInfo clears m_targetObj only after
    // calling the view.
    const auto* icon = m_targetObj->GetComponent<SkillIcon>();
    const ActiveSkill* skill = icon ? icon->GetActiveSkill() : nullptr;
    if (!skill) return;
    battle.skillInfo.PlaySkillInfo(*skill, nullptr, SkillInfoBox::kUsualPlace, nullptr);
    isOnSkillInfo = true;
}

void SkillButtonPress::UnviewSkill() {
    battle.skillInfo.StopSkillInfo();
    m_targetObj = nullptr;
    isOnSkillInfo = false;
}

}  // namespace gh
