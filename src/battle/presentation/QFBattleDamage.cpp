/*
 * Shows a unit's damage and healing as flying numbers, and changes its hit points as each number
 * appears unless the record is only to be printed. After SetSlot has named the unit, the queueing
 * calls fill damage_info_list, and StartBattleDamage runs a routine that plays one record at a
 * time through PlayHeal or PlayHarm. Harm also sets off sounds, camera shakes and the awakened
 * skills tied to a death. Playing ends with the last record or with the unit's death.
 */
#include "battle/presentation/QFBattleDamage.h"

#include <algorithm>

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "core/SaturatingCast.h"
#include "engine/animation/Animation.h"
#include "engine/base/Random.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/Camera.h"
#include "features/guild/GuildDataManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<QFBattleDamage> registered("QFBattleDamage");

using AwakenedTiming = AwakenedSkillSys::ApplyTiming;

constexpr float damage_delay = 0.1f;
constexpr int heightMin = 30, heightMax = 45, widthMin = -10, widthMax = 11;

// Gives whole numbers from the first bound to one below the second: (30, 45) yields 30 to 44. The
// min catches a draw that lands on the upper bound.
float WholeBelow(int from, int below) {
    return static_cast<float>(std::min(FloorToInt(Random::Real(from, below)), below - 1));
}

void ShowNumber(const QFBattleDamage::DamageEffectInfo& number, char sign, int32_t amount, std::string_view clip) {
    number.text->SetText(sign + std::to_string(amount));
    number.ani->Play(clip);
}

// Outside of skills a critical hit looks like any other, and only continuous damage has its own
// clip.
std::string_view HarmClipOf(const BattleDamageInfo& record, bool isSkill) {
    if (!isSkill) return record.is_continuous_damage ? "DamageFont_Poison_rate" : "DamageFont_Normal";
    if (record.is_active_skill) return record.is_critical ? "DamageFont_Skill_Critical" : "DamageFont_Skill";
    return record.is_critical ? "DamageFont_Normal_Critical" : "DamageFont_Normal";
}

bool IsAnswer(const BattleDamageInfo& record) {
    return record.is_reflect_damage || record.is_counter_damage;
}

// Dealt by one of a skill's own first two steps.
bool IsOfActiveSkill(const BattleDamageInfo& record) {
    return !IsAnswer(record) && !record.is_normal_attack && (record.pattern_type == 0 || record.pattern_type == 1);
}

}  // namespace

void QFBattleDamage::Awake() {
    // Each child is one number, so their count limits how many can be in the air at once.
    for (GameObject* number : Object().Children()) {
        damage_EffectInfo_list.push_back({number->GetComponentInChildren<Animation>(Inactive::Included),
                                          number->GetComponentInChildren<SpriteText>(Inactive::Included), number});
    }
    // FindAbilableDamageEffectInfo falls back on the first entry, so there must be one.
    if (damage_EffectInfo_list.empty()) throw NullReferenceError("The status bar has no objects for its numbers");
}

void QFBattleDamage::SetSlot(BattleSquadSlot* slot) {
    damaged_slot = slot;
    // What was queued for the previous slot must not strike the new one.
    Clear();
}

void QFBattleDamage::Clear() {
    damage_info_list.clear();
    damageIndex = 0;
}

// --- Queueing

void QFBattleDamage::AddDamage(bool isSkill, Records records, BattleSquadSlot* attacker) {
    // With the flag cleared, these records change hit points whatever they carried before.
    for (const BattleDamageInfo& record : records) damage_info_list.emplace_back(record).is_only_print = false;
    // Holds for records queued earlier too, as the whole queue shares one attacker and one skill
    // flag.
    attack_Slot = attacker;
    is_skill_damage = isSkill;
}

void QFBattleDamage::SetDamage(bool isSkill, Records records, BattleSquadSlot* attacker) {
    // Only rewinds: records still in the list stay and are played ahead of the new ones.
    damageIndex = 0;
    AddDamage(isSkill, records, attacker);
}

void QFBattleDamage::SetDamageOnlyHp(Records records, BattleSquadSlot* attacker) {
    // The empty list sets just the attacker, the flag and the index. The records are then built
    // anew, so critical or reflect marks do not carry over.
    SetDamage(true, {}, attacker);
    for (const BattleDamageInfo& record : records)
        damage_info_list.emplace_back().SetDamageOnlyHp(record.degree, record.is_masic_damage);
}

void QFBattleDamage::SetDamageOnlyPrint(Records records) {
    SetDamage(false, {}, nullptr);
    for (const BattleDamageInfo& record : records) damage_info_list.emplace_back().SetDamageOnlyPrint(record.degree);
}

int32_t QFBattleDamage::SumOf(bool healing) const {
    double sum = 0;
    for (const BattleDamageInfo& record : damage_info_list) sum += record.is_positive == healing ? record.degree : 0;
    // Summed as a double and clamped here, so that large totals do not wrap round.
    return SaturatingCast(sum);
}

int32_t QFBattleDamage::GetHealValue() const {
    return SumOf(true);
}

int32_t QFBattleDamage::GetTotalDamage() const {
    return SumOf(false);
}

int32_t QFBattleDamage::GetDamagedHP() const {
    return SaturatingCast(std::max<int64_t>(int64_t{damaged_slot->HP_WITH_SHIELD()} - SumOf(true) - SumOf(false), 0));
}

// --- Playing

int QFBattleDamage::IsPlayingCount() const {
    return static_cast<int>(
        std::ranges::count_if(damage_EffectInfo_list, [](const auto& number) { return number.ani->IsPlaying(); }));
}

void QFBattleDamage::StartBattleDamage() {
    damageIndex = 0;
    damage_start = true;
    // Without this a second start would leave two routines drawing on one queue.
    StopAllRoutines();
    StartRoutine(WaitAndPlay());
}

void QFBattleDamage::EndBattleDamage() {
    Clear();
    // PlayDamage can get here from within the routine, whose loop ends on this flag.
    damage_start = false;
    attack_Slot = nullptr;
    StopAllRoutines();
}

// The battle waits for the numbers, so an error must not leave them playing.
Routine QFBattleDamage::WaitAndPlay() {
    while (damage_start) {
        // The wait comes first, so even the opening number appears a tenth of a second after the
        // start.
        co_await Seconds(damage_delay);
        if (!Guarded("QFBattleDamage", [this] { PlayDamage(); })) SetEnable(false);
    }
}

void QFBattleDamage::PlayDamage() {
    if (damageIndex < damage_info_list.size() && damaged_slot && !damaged_slot->IsDiedUnit()) {
        // Blow holds a copy of the record, so changing its degree later leaves the queue as it
        // was.
        const Blow blow{damage_info_list[damageIndex], *damaged_slot, PlaceNumber(), is_skill_damage};
        blow.is_positive ? PlayHeal(blow) : PlayHarm(blow);
        // The next round takes the following record. A unit at 0 hit points gets no more, so
        // healing queued behind the fatal blow is not played.
        if (++damageIndex < damage_info_list.size() && blow.slot.HP() != 0) return;
    }
    Enabled() ? SetEnable(false) : EndBattleDamage();
}

// When all are in the air, the first starts again.
auto QFBattleDamage::FindAbilableDamageEffectInfo(int& playing) const -> const DamageEffectInfo& {
    const auto free = std::ranges::find_if(damage_EffectInfo_list, [](const auto& it) { return !it.ani->IsPlaying(); });
    // The index of the first free number is also how many before it are busy: 2 when numbers 0 and
    // 1 are in the air, the list's size when all are.
    playing = static_cast<int>(free - damage_EffectInfo_list.begin());
    return free == damage_EffectInfo_list.end() ? damage_EffectInfo_list.front() : *free;
}

// Numbers that are in the air together stand one above the other, each a little to the side.
auto QFBattleDamage::PlaceNumber() const -> const DamageEffectInfo& {
    const float step = WholeBelow(heightMin, heightMax);
    const float aside = WholeBelow(widthMin, widthMax);
    int playing = 0;
    const DamageEffectInfo& number = FindAbilableDamageEffectInfo(playing);
    number.text->hidden = false;
    number.ani->Stop();
    // With a step of 37 and two busy numbers ahead of it, this one starts at 74. The queue's first
    // record stands in the middle.
    number.obj->localPosition = {damageIndex == 0 ? 0 : aside, static_cast<float>(playing) * step, -2};
    return number;
}

void QFBattleDamage::PlayHeal(Blow blow) {
    if (!blow.is_only_print) {
        // The number shows what this returns, which need not be the recorded amount.
        blow.degree = blow.slot.Check_Cure_Zero(blow.degree);
        blow.slot.ApplyDamage(blow.degree, true, !blow.isSkill && blow.is_continuous_damage, blow.is_only_hp);
    }
    ShowNumber(blow.number, '+', blow.degree,
               blow.isSkill && blow.is_critical ? "DamageFont_Heal_Critical" : "DamageFont_Heal");
}

void QFBattleDamage::PlayHarm(Blow blow) {
    BattleSquadSlot& slot = blow.slot;
    const Battle* battle = Battle::Instance();
    const bool isContinuous = !blow.isSkill && blow.is_continuous_damage;

    // Zeroed before anything uses it, so the blow costs no hit points but still shows its number,
    // -0.
    if (blow.isSkill && battle && battle->logManager.CheckHaveCantDie(&slot)) blow.degree = 0;
    if (!blow.is_only_print) slot.ApplyDamage(blow.degree, false, isContinuous, blow.is_only_hp);
    // Comes before the death is handled, and the hit points are read again below: a skill that
    // restores some here averts the death timings.
    if (slot.HP() == 0 && blow.is_use_death_before_timing) FireDeathBefore(blow);

    if (!slot.IsHeroSide()) GuildDataManager::AddBattleDamage(blow.degree);
    ShowNumber(blow.number, '-', blow.degree, HarmClipOf(blow, blow.isSkill));
    if (blow.isSkill) SoundAndShake(blow);

    // Whoever is about to have its hit points fixed by an awakened skill must live to see it.
    if (!battle || battle->ATB.queues.HaveHPStaticPatternAwakenedActiveSKillQueue(slot)) {
        // Gives one point back and passes over the hurt reaction and the death timings. A blow
        // struck while no battle exists ends up here as well.
        slot.ApplyDamage(1, true, false, false);
    } else if (blow.isSkill) {
        if (blow.is_unit_action_damage) slot.GetSkillDamaged(slot.HP() == 0);
        // Skill deaths need an attacker; the plain ones below do without.
        if (slot.HP() == 0 && attack_Slot) FireSkillDeath(blow);
    } else {
        if (blow.is_unit_action_damage) slot.GetSpellDamaged(slot.HP() == 0, isContinuous);
        if (slot.HP() == 0) FirePlainDeath(blow);
    }
    // Fired last, whatever became of the target, even after its death.
    if (blow.isSkill && attack_Slot && IsOfActiveSkill(blow))
        AwakenedSkillSys::ApplyAwakenedSkill(AwakenedTiming::ACTIVESKILL_AFTER, attack_Slot, &slot);
}

// --- What awakened skills make of a death

void QFBattleDamage::FireDeathBefore(const Blow& blow) {
    using enum AwakenedTiming;
    AwakenedSkillSys::ApplyAwakenedSkill(HERO_DEATH_BEFORE, attack_Slot, &blow.slot);
    // An answering blow counts here only while is_prev_normal_attacked is unset.
    if (blow.isSkill && IsAnswer(blow) && !blow.is_prev_normal_attacked) {
        AwakenedSkillSys::ApplyAwakenedSkill(HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK, attack_Slot,
                                             &blow.slot);
    }
    Check_Blessing_Of_Phoenix(blow.slot, attack_Slot);
}

void QFBattleDamage::FireSkillDeath(const Blow& blow) {
    using enum AwakenedTiming;
    // At most one of these two applies, since IsOfActiveSkill leaves out answers. Both go before
    // the general timings.
    if (IsAnswer(blow)) AwakenedSkillSys::ApplyAwakenedSkill(HERO_DEATH_BY_REFLECT_OR_COUNTER, attack_Slot, &blow.slot);
    if (IsOfActiveSkill(blow))
        AwakenedSkillSys::ApplyAwakenedSkill(ENEMY_DEATH_BY_ACTIVESKILL, attack_Slot, &blow.slot, blow.target_count);
    for (const AwakenedTiming timing : {HERO_DEATH, ENEMY_DEATH, HERO_DEATH_AFTER})
        AwakenedSkillSys::ApplyAwakenedSkill(timing, attack_Slot, &blow.slot);
    AwakenedSkillSys::ApplyTimingHeroDeathAfter(attack_Slot, &blow.slot);
}

void QFBattleDamage::FirePlainDeath(const Blow& blow) {
    using enum AwakenedTiming;
    AwakenedSkillSys::ApplyAwakenedSkill(HERO_DEATH, attack_Slot, &blow.slot);
    // The attacker may be absent here, unlike in FireSkillDeath; then ENEMY_DEATH alone is left
    // out.
    if (attack_Slot && attack_Slot->IsExistUnit())
        AwakenedSkillSys::ApplyAwakenedSkill(ENEMY_DEATH, attack_Slot, &blow.slot);
    AwakenedSkillSys::ApplyAwakenedSkill(HERO_DEATH_AFTER, attack_Slot, &blow.slot);
    AwakenedSkillSys::ApplyTimingHeroDeathAfter(attack_Slot, &blow.slot);
}

void QFBattleDamage::Check_Blessing_Of_Phoenix(BattleSquadSlot& dying, BattleSquadSlot* attacker) {
    // The dying unit itself must carry the buff; when GetRSC finds no skill, nothing happens.
    if (!dying.buffDish.IsExistBuffPattern(SkillPatternInfo::BLESSING_OF_PHOENIX)) return;
    if (const AwakenedSkill* skill = AwakenedSkillSys::GetRSC(AwakenedSkillSys::awakendDieAfterBlessing_rsc_id))
        AwakenedSkillSys::MakeActiveSkilll(dying, attacker, *skill, 0, AwakenedSkillInstance::CREATE_TYPE::BUFF);
}

// --- What is heard and felt of a blow

void QFBattleDamage::SoundAndShake(const Blow& blow) const {
    if (Game::IsStackedSubGameState(Game::SECRET_DUNGEON_BATTLE_POPUP_STATE)) return;
    QFSound::PlaySkillSE(blow.slot.Audio_src(), blow.is_masic_damage ? "magic_damage" : "physical_damage");

    // A preview is heard but shakes no camera.
    if (Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE)) return;
    // Active skills move the direction camera instead of the field camera, critical or not.
    if (blow.is_active_skill) return PlayDirectionCameraCriticalAni();
    if (auto* shake = Game::fieldCam ? Game::fieldCam->GetComponent<Animation>() : nullptr)
        shake->Play(blow.is_critical ? "CameraSkillCritical" : "Camera_hit");
}

void QFBattleDamage::PlayDirectionCameraCriticalAni() const {
    const Ref<CameraConfig> rig = CameraConfig::Instance();
    // The attacker's side picks the clip, so there is none without an attacker, and the field
    // camera does not shake in its place.
    if (!attack_Slot || !rig || !rig->DirectionCam().IsActiveAndEnabled()) return;
    rig->DirectionCamAnimationPlay(CameraConfig::ClipForScreen(
        attack_Slot->IsHeroSide() ? "DirectCam_hero_skill_damage" : "DirectCam_enemy_skill_damage"));
}

}  // namespace gh
