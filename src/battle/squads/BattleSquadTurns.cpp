// What happens to a squad as turns and waves pass.

#include <algorithm>

#include "battle/buffs/SquadBuffControls.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "battle/targeting/TargetingPattern.h"
#include "core/SaturatingAdd.h"
#include "features/costumes/QFCostumeInstance.h"

namespace gh {
namespace {

void PassCoolTime(BattleSquadSlot& slot, int index) {
    SkillCoolTime& coolTime = slot.GetSkillCooltime(index);
    if (!coolTime.IsFlowing()) return;
    coolTime.Pass();
    slot.buttons.ShowCoolTimePassed(index);
    slot.counters.SkillCounterUIPass(coolTime.GetSkill(), coolTime.RemainCooltime());
    if (coolTime.State() != SkillCoolTime::COOLTIME_STATE::FINISH) return;
    coolTime.SetUseableSkill();
    slot.buttons.ShowSkillReady(index);
}

int32_t WaveHealOf(const QFUnitInstance& hero) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    using Stat = StatUtil::STAT_OPTION_TYPE;
    const auto baseHP = static_cast<float>(hero.ability.baseAbility.FULL_HP());
    const auto maxHP = static_cast<float>(hero.MAX_HP());
    const auto ofBaseHP = [=](float percent) { return static_cast<float>(FloorToInt(percent * baseHP / 100)); };

    const float gear = hero.GetTotalEquipedOptVal(WAVE_HEAL) + ofBaseHP(hero.GetTotalEquipedOptVal(WAVE_HEAL_PER));
    const float pets = hero.GetPetPartyWaveHeal() + hero.GetPetOwnWaveHeal();
    const float costume = hero.costume ? hero.costume->CostumeAddStat(&hero, Stat::WAVE_HEAL_PLUS) +
                                             hero.costume->CostumeAddStat(&hero, Stat::WAVE_HEAL_RATE)
                                       : 0;
    const float jewels = hero.GetTotalJewelOptVal(WAVE_HEAL) + ofBaseHP(hero.GetTotalJewelOptVal(WAVE_HEAL_PER));
    return SaturatingAdd(TruncateToInt(hero.GetArtifactEffect_HPRESEN() * maxHP),
                         TruncateToInt(gear + pets + costume + jewels));
}

bool RemovesTeamBuffs(const BattleSquad& squad, int32_t target) {
    for (const QFUnitInstance* unit : squad.Units()) {
        for (const auto& skill : unit->battleAwakenSkillList) {
            const AwakenedSkill& row = skill->AwakenedSkillRSC();
            if (row.apply_pattern == SkillPatternInfo::REMOVE_TEAM_BUFF && row.apply_target == target) return true;
        }
    }
    return false;
}

bool IsTeamWide(const AwakenedSkillInstance& skill) {
    using enum AwakenedSkillInstance::CREATE_TYPE;
    const AwakenedSkill::RANGE_TYPE range = skill.AwakenedSkillRSC().Range();
    return (skill.createType == UNIT || skill.createType == EQUIPMENT) &&
           (range == AwakenedSkill::RANGE_TYPE::WHOLE || QFUnitInstance::IsAwakendSkillRangeAttribute(range));
}

void DisableTeamBuffs(const BattleSquad& squad) {
    for (const QFUnitInstance* unit : squad.Units()) {
        for (const auto& skill : unit->battleAwakenSkillList) {
            if (IsTeamWide(*skill)) skill->enable = false;
        }
    }
}

}  // namespace

void BattleSquad::PassCoolTimesAndDuraton(BattleSquadSlot& activeSlot, bool bFristCheck) {
    if (IndexOfMain(&activeSlot) < 0 || !activeSlot.IsExistLivingUnit()) return;
    activeSlot.buffDish.PassDurationBuffs(bFristCheck);
    activeSlot.awakenedSkillDish.PassDurationAks();
    for (int index = 0; index < activeSlot.SkillCount(); ++index) PassCoolTime(activeSlot, index);
    if (type == TYPE::ENEMY) activeSlot.counters.ReduceBonusMobCount();
}

void BattleSquad::CastWaveHeal() {
    for (BattleSquadSlot* slot : Occupied()) {
        if (slot->STATUS() != BattleSquadSlot::STATUS_TYPE::ALIVE) continue;
        const int32_t heal = WaveHealOf(*slot->Unit());
        if (slot->HP() >= slot->MAX_HP() || heal < 1 || slot->buffDish.IsExistRebirthBlessing()) continue;
        slot->PlayNumber({.degree = heal,
                          .is_positive = true,
                          .is_masic_damage = true,
                          .is_unit_action_damage = true,
                          .is_use_death_before_timing = true});
    }
}

// --- Squad-wide buffs

void BattleSquad::SetBattleBuff() {
    TeamBuffControl::Set(*this);
    CommonBuffControl::Set(*this);
    PetBuffControl::Set(*this);
    AwakenedSkillBattleControl::SetupAwakenedSkill(squad);
    AwakenedSkillBattleControl::SetupActiveSkillCooltimes(squad);
    AwakenedSkillBattleControl::SetupStat(squad);
}

void BattleSquad::ResetSquadBattleBuff() {
    TeamBuffControl::Clear(*this);
    CommonBuffControl::Clear(*this);
    PetBuffControl::Clear(*this);
    AwakenedSkillBattleControl::SetupAwakenedSkill(squad);
}

void BattleSquad::SetPetBuffOpponentSquad(BattleSquad& opSquad) {
    if (!PetBuffControl::AddOpponentBuff(*this)) return;
    AwakenedSkillBattleControl::SetupActiveSkillCooltimes(opSquad.squad);
    AwakenedSkillBattleControl::SetupStat(opSquad.squad);
}

void BattleSquad::InitValidateTeamBuff() {
    for (BattleSquadSlot* slot : Occupied()) {
        for (const auto& skill : slot->Unit()->battleAwakenSkillList) skill->enable = skill->onceEnable = true;
        slot->RefreshSkillCoolTimes();
    }
    ValidateTeamBuff();
}

void BattleSquad::ValidateTeamBuff() {
    if (RemovesTeamBuffs(*this, TargetingPattern::TARGET_ALL)) DisableTeamBuffs(*this);
}

void BattleSquad::ValidateOppositeSquad(BattleSquad& oppositeSquad) {
    if (RemovesTeamBuffs(*this, TargetingPattern::TARGET_ENEMY) ||
        RemovesTeamBuffs(*this, TargetingPattern::TARGET_ALL))
        DisableTeamBuffs(oppositeSquad);
}

void BattleSquad::InitAwakened() {
    for (BattleSquadSlot* slot : Living()) {
        slot->awakenedSkillDish.InitAwakens(true, true);
        slot->InitBattleAwakendSkill();
    }
}

void BattleSquad::ClearAllAwakenedSkill() {
    for (BattleSquadSlot* slot : Occupied()) slot->ClearAwakenedSkillBuff();
}

void BattleSquad::ClearImmediateAttack() {
    for (BattleSquadSlot* slot : Occupied()) slot->awakenedSkillDish.GetBattleInfo().InitImmediateAttack();
}

void BattleSquad::InitBuffs() {
    for (BattleSquadSlot* slot : Living()) slot->buffDish.InitBuffs();
}

void BattleSquad::UnSpellAllBuff() {
    for (BattleSquadSlot* slot : Living()) slot->UnSpellBuff();
}

// --- Deaths

void BattleSquad::KillUnitAll() {
    for (BattleSquadSlot* slot : squad) slot->KillUnit();
}

void BattleSquad::KillSummonUnits() {
    for (BattleSquadSlot* slot : squad) slot->KillSummonUnit();
}

void BattleSquad::KillSummonUnits(const BattleSquadSlot& ownerSlot) {
    for (const BattleSquadSlot::SummonData& summon : ownerSlot.summonedIDs) {
        if (!summon.bDependent) continue;
        for (BattleSquadSlot* slot : squad) slot->KillSummonUnit(summon.nID);
    }
}

void BattleSquad::ClearDiedSummonUnit() {
    for (BattleSquadSlot* slot : Dead()) {
        if (slot->IsSummonPurpose()) slot->Init();
    }
}

void BattleSquad::BlowSouls() {
    for (BattleSquadSlot* slot : squad) {
        if (slot->IsVanishedDueToDeath()) slot->SetSTATUS(BattleSquadSlot::STATUS_TYPE::SOUL_BLOWING);
    }
}

}  // namespace gh
