#include "battle/hero/UnitInBattle.h"

#include "battle/loop/Battle.h"
#include "engine/base/Pending.h"

namespace gh::UnitInBattle {

bool IsRunning() {
    return Battle::Instance() != nullptr;
}

int32_t WaveNumber() {
    if (IsRunning()) Pending("Battle::wave_num");
    return 0;
}

const Party* PlayerParty() {
    if (IsRunning()) Pending("Battle::party");
    return nullptr;
}

const BattleEnemy* CurrentWave() {
    if (IsRunning()) Pending("Battle::CurrentBattleEnemy");
    return nullptr;
}

BattleSquadSlot* SlotOnItsSide(const QFUnitInstance&) {
    if (IsRunning()) Pending("Battle::SearchSlotOnBattlefield");
    return nullptr;
}

BattleSquadSlot* SlotOnEitherSide(const QFUnitInstance&) {
    if (IsRunning()) Pending("Battle::GetSlotOfUnit");
    return nullptr;
}

float ArenaAdvantage(Unit::AttributeType) {
    Pending("ArenaBuffSys::GetAttributeAdvantageValue");
    return 0;
}

int32_t AdvanceFloor() {
    Pending("BattleInfo::CurrentUnitAdvanceFloor");
    return 0;
}

QFUnitInstance* UnitOf(const BattleSquadSlot&) {
    Pending("BattleSquadSlot::Unit");
    return nullptr;
}

bool IsEnemy(const BattleSquadSlot&) {
    Pending("BattleSquadSlot::GetBattleSquad");
    return false;
}

bool IsForBattle(const BattleSquadSlot&) {
    Pending("BattleSquadSlot::use_type");
    return false;
}

float HPShare(const BattleSquadSlot&) {
    Pending("BattleSquadSlot::HP");
    return 1;
}

int32_t Distance(const BattleSquadSlot&, const BattleSquadSlot&) {
    Pending("BattleSquadSlot::GetDistance");
    return 1;
}

int32_t LivingOpponents(const BattleSquadSlot&) {
    Pending("BattleSquadSlot::GetRemainEnemy");
    return 0;
}

int32_t AttributesInSquad(const BattleSquadSlot&) {
    Pending("BattleSquad::GetAttributeCount");
    return 0;
}

int32_t TurnsSavedForCritical(const BattleSquadSlot&) {
    Pending("AwakenedSkillDish::GetBattleInfo");
    return 0;
}

float BuffSum(const BattleSquadSlot&, const PatternSum&) {
    Pending("BuffDish::Sum");
    return 0;
}

float EffectSum(const BattleSquadSlot&, const PatternSum&) {
    Pending("AwakenedSkillDish::Sum");
    return 0;
}

const BuffInstance* FindBuff(const BattleSquadSlot&, int32_t) {
    Pending("BuffDish::GetBuff");
    return nullptr;
}

const BuffInstance* ShieldBuff(const BattleSquadSlot&) {
    Pending("BuffDish::GetBuffTypeShield");
    return nullptr;
}

void ShowRise(BattleSquadSlot&, SkillInvocationProtocal::InvocationType) {
    Pending("BSUIInfo::AddEffectFont");
}

void SetSkillCooltimes(BattleSquadSlot&) {
    Pending("BattleSquadSlot::SetSkillCooltimes");
}

void SetDefaultStat(BattleSquadSlot&) {
    Pending("BattleSquadSlot::SetDefaultStat");
}

}  // namespace gh::UnitInBattle
