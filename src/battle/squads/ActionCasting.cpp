/*
 * Stages the moment in which a unit casts a skill: the pose and the skill's name, the close-up
 * camera, the darkening of those not involved, and the swings of the attack. InvokeSkill opens the
 * scene, the highlight methods dim and relight the units, PlayAttackUnitAni runs the swings, and
 * ResetCastMotion and SetFinishCamera put model and camera back. Nearly everything is read from
 * the BattleLog of the action. The one state kept between calls is the routine that repeats
 * swings, which has to be stopped before another begins.
 */
#include "battle/squads/ActionCasting.h"

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleBanners.h"
#include "battle/loop/BattleLineup.h"
#include "battle/loop/BattleMotions.h"
#include "battle/loop/ReserveSkillIcon.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/EFInfo.h"
#include "battle/presentation/ScenePool.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "features/pets/QFPetBattle.h"

namespace gh {
namespace {

// --- The close-up. Each side has three pairs of clips, for melee, ranged attacks and support: ready, then casting.

int ReadyClipOf(const BattleLog& log) {
    const int side = log.Attacker().IsHeroSide() ? 6 : 0;
    if (log.SkillEF().MOVE() != SkillEffect::MOVE_TYPE::NO_MOVE) return side;
    return side + (ActiveSkillSys::CheckRangePattern(log.skill->MainSPI().pattern) ? 4 : 2);
}

void DirectionCamStart(const BattleSquadSlot& caster) {
    const BattleLineup& camps = Battlefield::Running().lineup;
    CameraConfig& cameras = *CameraConfig::Instance();
    // The close-up goes on before the field camera goes off, so the switch has no step with both
    // turned off.
    cameras.DirectionCamSetActive(true, caster.IsHeroSide() ? camps.heroCampObject : camps.enermyCampObject);
    cameras.FieldCamSetActive(false);
}

void DirectionCamPlayReady(const BattleLog& log) {
    CameraConfig::Instance()->DirectionCamAnimationPlay(ReadyClipOf(log));
}

void DirectionCamPlayAttack(const BattleLog& log) {
    CameraConfig::Instance()->DirectionCamAnimationPlay(ReadyClipOf(log) + 1);
}

void SetCastingCamera(const BattleLog& log) {
    // Other uses, such as the preview, leave the battle's cameras alone.
    if (log.use_type != SquadUse::FOR_BATTLE) return;
    DirectionCamStart(log.Attacker());
    DirectionCamPlayReady(log);
}

void SetCastingMotion(const BattleLog& log) {
    BattleSquadSlot& caster = log.Attacker();
    caster.BSUI_INFO()->SkillCastHide(false, log.skill->field_name);
    if (log.use_type == SquadUse::FOR_BATTLE && log.bEnhancedActiveSkill)
        caster.effects.Play(&EFInfo::effectEnhancedSkill);
    // A model is required here, but its animation driver is not: without one the pose is skipped
    // and the scaling still plays. ResetCastMotion undoes both.
    UnitActor& model = Required(caster.UA(), "The casting model");
    if (ZORCharAnimation* driver = model.GetCA()) driver->SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_BUFF);
    model.PlayCastScale();
}

void Darken(BattleSquadSlot& slot) {
    if (ZORCharAnimation* driver = slot.CA()) {
        driver->SetSpineDarkColor();
        driver->SetDarkColor();
    }
    slot.bar.BSUI_visible(false);
}

// Everyone alive on both sides except the caster. The targets are among them, which is why
// HighlightUnitsStart has to light them again.
SlotList Bystanders(const BattleLog& log) {
    const BattleSquadSlot& caster = log.Attacker();
    SlotList others = caster.GetBattleSquad()->Living();
    others.erase_if([&](const BattleSquadSlot* slot) { return slot == &caster; });
    for (BattleSquadSlot* opponent : caster.GetOpponentBattleSquad()->Living()) others.push_back(opponent);
    return others;
}

// A model that lacks the skill's clip strikes as it always does.
CHAR_ANI_STATE SwingOf(ZORCharAnimation& driver, std::string_view clip) {
    try {
        // The lookup raises for a name it does not know. Catching that here lets the action go on
        // with the common attack, and the gap is reported.
        return driver.GetAniState_WithMatchingAsClipName(clip);
    } catch (const ArgumentError& error) {
        ReportMissingOnce(error.what());
        return CHAR_ANI_STATE::CHAR_ANI_B_ATTACK;
    }
}

// Swings again each time the unit has come to rest. No idle clip may be queued behind a swing: the driver would miss
// the swing's end and wait for that clip's.
Routine PlayAttackUnitAniCoroutine(Ref<ZORCharAnimation> driver, CHAR_ANI_STATE swing, int32_t count) {
    for (; count > 0; --count) {
        // A driver that is gone also ends the wait, or the routine would wait without end. It is
        // checked again before use for the same reason.
        co_await Until([&] { return !driver || driver->AniState() == CHAR_ANI_STATE::CHAR_ANI_IDLE; });
        if (!driver) co_return;
        driver->SetAniState(swing);
    }
}

}  // namespace

// --- The pose. Two kinds of boss only speak the skill's name.

void ActionCasting::InvokeSkill(const BattleLog& log) const {
    BattleSquadSlot& caster = log.Attacker();
    // Without its interface the caster gets no pose, no camera and no reserve icon.
    if (!caster.BSUI_INFO()) return;
    if (log.IsWorldBoss() || caster.IsUnit(&Unit::IsRuneBoss)) {
        Battlefield::Running().banners.HideBossTalk(false, log.skill->field_name);
    } else {
        SetCastingMotion(log);
        SetCastingCamera(log);
    }
    ReserveSkillIcon::DoReserveSkillIconUnit(&caster);
}

void ActionCasting::ResetCastMotion(const BattleLog& log) const {
    UnitActor& model = Required(log.Attacker().UA(), "The casting model");
    if (ZORCharAnimation* driver = model.GetCA()) driver->SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    model.PlayReturnScale();
}

// --- Highlights

void ActionCasting::HighlightAttackSlotUnit(const BattleLog& log) const {
    for (BattleSquadSlot* slot : Bystanders(log)) Darken(*slot);
    QFPetBattle& pets = Battlefield::Running().petBattleInfo;
    pets.PlayAnimationByType(log.Attacker().squad_type, PET_ANI_STATE::PET_ANI_CHEER);
    // The pet of the caster's side cheers while that of the other side is darkened.
    pets.SetPetDarkColor(log.Attacker().IsHeroSide() ? SquadSide::ENEMY : SquadSide::HERO);
}

void ActionCasting::HighlightUnitsStart(const BattleLog& log) const {
    // Has to come first: it darkens the targets too, and would undo their lighting if it ran after
    // the loop.
    HighlightAttackSlotUnit(log);
    for (BattleSquadSlot* target : log.targetSet.TargetSlots()) {
        for (BattleSquadSlot* partner : target->SharePartners()) {
            // Partners who share with a target are lit as well, unless they have died. The target
            // is lit below in any case.
            if (partner != target && !partner->IsDiedUnit()) Light(*partner);
        }
        Light(*target);
    }
}

void ActionCasting::HighlightUnitsEnd(const BattleLog& log) const {
    // The list is made afresh, so units that died during the action are not in it and do not get
    // their bars back.
    for (BattleSquadSlot* slot : Bystanders(log)) Light(*slot);
    Battlefield::Running().petBattleInfo.SetPetOriginColor();
}

void ActionCasting::Light(BattleSquadSlot& slot) {
    if (ZORCharAnimation* driver = slot.CA()) driver->SetOriginColor();
    slot.bar.BSUI_visible(true);
}

// --- The cameras

void ActionCasting::SetAttackCamera(const BattleLog& log) const {
    if (log.use_type == SquadUse::FOR_BATTLE) DirectionCamPlayAttack(log);
}

void ActionCasting::SetFinishCamera(const BattleLog& log) const {
    // The clip is stopped for every kind of use, but the camera goes back just for a real battle,
    // where SetCastingCamera had moved it.
    BattleMotions::DirectionCamAniStop();
    if (log.use_type == SquadUse::FOR_BATTLE) BattleMotions::ResetDirectCamera();
}

// --- The swings. Several of them take the time of one.

void ActionCasting::PlayAttackUnitAni(BattleSquadSlot& slot, const SkillEffect& effect, int32_t hitCount) {
    ZORCharAnimation& driver = Required(slot.CA(), "The acting model");
    const std::string clip = effect.animation.value_or("");
    const CHAR_ANI_STATE swing = SwingOf(driver, clip);
    driver.SetAniState(swing);

    // Three hits with ani_repeat at 1 make three swings at three times the speed, which together
    // last as long as one. A hit count of 0 still gives one swing.
    const int32_t swings = effect.ani_repeat == 1 ? std::max(hitCount, 1) : 1;
    // Set for a single swing too, which brings the clip back to speed 1 after an action that had
    // sped it up.
    if (AnimationState* state = driver.GetAnimation()->State(clip)) state->speed = static_cast<float>(swings);
    // A routine left from an earlier action would otherwise go on adding its swings to this one.
    StopRepeats();
    if (swings > 1) repeats_ = Game::Instance()->StartRoutine(PlayAttackUnitAniCoroutine(driver, swing, swings - 1));
}

void ActionCasting::StopRepeats() {
    repeats_.Stop();
}

}  // namespace gh
