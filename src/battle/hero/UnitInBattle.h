#pragma once

#include <cstdint>

#include "data/schema/BuffRows.h"
#include "data/schema/HeroRows.h"

namespace gh {

class BattleEnemy;
class BattleSquadSlot;
class BuffInstance;
class Party;
class PatternSum;
class QFUnitInstance;

// All that a hero's stats and skills need of the running battle.
namespace UnitInBattle {

// --- The battle. Outside one these answer none or 0.

bool IsRunning();
int32_t WaveNumber();  // From 1.
const Party* PlayerParty();
const BattleEnemy* CurrentWave();
BattleSquadSlot* SlotOnItsSide(const QFUnitInstance& unit);  // The sign of the id tells the side.
BattleSquadSlot* SlotOnEitherSide(const QFUnitInstance& unit);

// --- What it is about

float ArenaAdvantage(Unit::AttributeType attribute);  // A share of the base stats, for the element of the day.

// --- A slot

QFUnitInstance* UnitOf(const BattleSquadSlot& slot);
bool IsEnemy(const BattleSquadSlot& slot);
bool IsForBattle(const BattleSquadSlot& slot);  // Not a preview's.
float HPShare(const BattleSquadSlot& slot);     // From 0 to 1.
int32_t Distance(const BattleSquadSlot& slot, const BattleSquadSlot& other);
int32_t LivingOpponents(const BattleSquadSlot& slot);
int32_t AttributesInSquad(const BattleSquadSlot& slot);
int32_t TurnsSavedForCritical(const BattleSquadSlot& slot);

float BuffSum(const BattleSquadSlot& slot, const PatternSum& sum);
float EffectSum(const BattleSquadSlot& slot, const PatternSum& sum);  // Of its awakened effects.
const BuffInstance* FindBuff(const BattleSquadSlot& slot, int32_t pattern);
const BuffInstance* ShieldBuff(const BattleSquadSlot& slot);

void ShowRise(BattleSquadSlot& slot, SkillInvocationProtocal::InvocationType text);
void SetSkillCooltimes(BattleSquadSlot& slot);
void SetDefaultStat(BattleSquadSlot& slot);

}  // namespace UnitInBattle
}  // namespace gh
