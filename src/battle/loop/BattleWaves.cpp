/*
 * Brings the units from one wave to the next and gives awakened skills their chance to answer a
 * start. PassWaveChange settles blessings, then passes turns for the heroes, then resets what
 * belonged to the old wave. The awakened skills work through a queue in battle.ATB:
 * ForgetAwakenedSkills empties it, a check may fill it, and PlayQueuedAwakenedSkills starts
 * whatever is waiting. The state in logManager.awakened is put to END before a new round begins.
 */
#include "battle/loop/BattleWaves.h"

#include "battle/buffs/BuffInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "core/SaturatingAdd.h"
#include "features/worldboss/BossRaidItem.h"

namespace gh {

namespace {

// The number is queued before the display is switched on. A slot without a display has it queued
// all the same.
void PlayOwnNumber(BattleSquadSlot& slot, const BattleDamageInfo& number) {
    slot.QueueNumber(number, &slot);
    if (QFBattleDamage* numbers = slot.BattleDamage()) numbers->SetEnable(true);
}

// The blow is twice what the unit has left, shield included: 1000 gives 2000. The saturating add
// keeps a very large sum from wrapping into a negative number.
void EndBlessingInDeath(BattleSquadSlot& slot) {
    PlayOwnNumber(slot, {.degree = SaturatingAdd(slot.HP_WITH_SHIELD(), slot.HP_WITH_SHIELD()),
                         .is_masic_damage = true,
                         .is_continuous_damage = true,
                         .is_unit_action_damage = true});
}

// The blessing's value is a percentage of the maximum HP, rounded down. With a value of 30, 5000
// maximum HP and 200 HP now, the cure is 1500 and the number 1700. Without the buff nothing
// happens, and the rebirth timings fire only after the number and the text are under way.
void EndBlessingInCure(BattleSquadSlot& slot) {
    const BuffInstance* blessing = slot.buffDish.GetBuff(SkillPatternInfo::CURE_AFTER_BLESSING);
    if (!blessing) return;
    const int32_t cure = FloorToInt(blessing->GetValue() * static_cast<float>(slot.MAX_HP()) / 100.f);
    PlayOwnNumber(slot, {.degree = SaturatingAdd(slot.HP(), cure), .is_positive = true});
    slot.ShowText(BattleSquadSlot::InvocationType::SECOND_COMING);
    slot.FireRebirthTimings();
}

// One unit's answer may sweep the fallen summons off the field.
void TellEverybody(const Battle& battle, void (*tell)(BattleSquadSlot&)) {
    for (BattleSquadSlot* slot : battle.queries.Occupied()) {
        if (slot->IsExistUnit()) tell(*slot);
    }
}

}  // namespace

void BattleWaves::PassWaveChange() {
    // Has to run before the heroes' turns are passed below. It looks for blessings with exactly
    // that many turns left, and those would already have been used up.
    ClearWave(WAVE_REDUCE_SKILL_TURN);
    ReduceHeroSkillCoolTime(WAVE_REDUCE_SKILL_TURN);
    ClearBuffGeneratedSlot();
    InitAwakenedDish();
}

// The three tests stand on their own, so a unit that carries several blessings answers for each of
// them, the deadly ones before the cure.
void BattleWaves::ClearWave(int32_t passTurn) {
    for (BattleSquadSlot* slot : battle.queries.Occupied()) {
        const BuffDish& buffs = slot->buffDish;
        if (buffs.CheckFinish_Buff_DIE_AFTER_BLESSING(passTurn)) EndBlessingInDeath(*slot);
        if (buffs.CheckFinish_Buff_DIE_AFTER_BLESSING_AND_UNSPELL_IMMUNE(passTurn)) EndBlessingInDeath(*slot);
        if (buffs.CheckFinishBuff_CURE_AFTER_BLESSING(passTurn)) EndBlessingInCure(*slot);
    }
}

void BattleWaves::ReduceHeroSkillCoolTime(int32_t reduceSkillturn) {
    for (BattleSquadSlot* slot : battle.heroSquad.Living()) {
        // Turns pass one at a time, cool times and buffs together, so two turns give the same
        // result as two calls with one. Zero changes nothing.
        for (int32_t turn = 0; turn < reduceSkillturn; ++turn) {
            battle.heroSquad.PassCoolTimesAndDuraton(*slot, false);
            slot->buffDish.PassDurationBuffCycles();
        }
    }
}

// The enemies who cast them are gone, and others will stand in their slots.
void BattleWaves::ClearBuffGeneratedSlot() {
    for (BattleSquadSlot* slot : battle.heroSquad.Living()) slot->buffDish.ClearGeneratedSlot();
}

void BattleWaves::InitAwakenedDish() {
    for (BattleSquadSlot* slot : battle.queries.Occupied()) {
        // The fallen keep their dish as it is, and only their wave condition is reset.
        if (slot->IsLivingUnit()) slot->awakenedSkillDish.InitWave();
        slot->awakenedSkillDish.InitWaveCondition();
    }
}

void BattleWaves::GroggyBuff_Remove() {
    for (BattleSquadSlot* slot : battle.heroSquad.Living()) slot->buffDish.UnspellGroggy();
}

void BattleWaves::RemoveBuffDebuff(BattleSquad& squad) {
    // Only living units are stripped. The two flags are the same for buffs and debuffs.
    for (BattleSquadSlot* slot : squad.Living()) {
        slot->buffDish.UnspellAllBuff(false, false);
        slot->buffDish.UnspellAllDebuf(false, false);
    }
}

// --- Awakened skills

bool BattleWaves::IsBattleStart() const {
    // The raid item is read for a world boss alone, so one left from elsewhere can't matter in
    // other battles. A raid may begin on a later wave: with StartWave 5, wave_num 5 counts as a
    // start although it isn't the first wave.
    const BossRaidItem* boss =
        battle.Category() == DUNGEON_CATEGORY::WORLD_BOSS ? BattleInfo::CurrentBossRaidItem.get() : nullptr;
    return battle.IsFirstWave() || battle.Kind().IsGuild() || (boss && battle.wave_num == boss->StartWave);
}

void BattleWaves::ApplayCheckTimingAwakenedSkill_BATTLE_START() {
    if (!IsBattleStart()) return;
    TellEverybody(battle, ActiveSkillSys::Check_BATTLE_START);
}

void BattleWaves::ApplayCheckTimingAwakenedSkill_WAVE_START() {
    TellEverybody(battle, ActiveSkillSys::Check_WAVE_START);
}

bool BattleWaves::ApplayCheckTimingAwakenedSkill_TURN_START(BattleSquadSlot& slot) {
    // Emptied first, so that the answer tells of this unit's turn and not of skills left over from
    // before.
    ForgetAwakenedSkills();
    ActiveSkillSys::Check_TURN_START(slot);
    return !battle.ATB.queues.awakenedActiveSkillQueue.empty();
}

// Unlike ForgetAwakenedSkills, this keeps the queue, so that skills queued by the start checks can
// now be played.
void BattleWaves::ReadyCheckTimingAwakenedSkill() {
    battle.logManager.awakened.AWAKENDSKILL_STATE = AwakenedSkillPlayer::STATE::END;
    PlayQueuedAwakenedSkills();
}

void BattleWaves::ForgetAwakenedSkills() {
    battle.logManager.awakened.AWAKENDSKILL_STATE = AwakenedSkillPlayer::STATE::END;
    battle.ATB.queues.awakenedActiveSkillQueue.clear();
}

// With an empty queue the display is left untouched, and the caller can go on at once.
bool BattleWaves::PlayQueuedAwakenedSkills() {
    if (battle.ATB.queues.awakenedActiveSkillQueue.empty()) return false;
    battle.display.HideBSUIs(false);
    battle.logManager.awakened.StartAwakenedSkillProc();
    return true;
}

}  // namespace gh
