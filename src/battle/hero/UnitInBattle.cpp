/*
 * Gives hero code a narrow way to ask about the running battle and about battle slots. The
 * functions that look up the battle answer 0 or null when none is running, so a hero can be
 * evaluated outside one too. Those that take a slot pass the question on to it, its squad or its
 * dishes, and a missing squad counts as 0. A few act on the slot instead, by showing a text or
 * having it set its cooltimes or default stats.
 */
#include "battle/hero/UnitInBattle.h"

#include "battle/buffs/ArenaBuffSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/SlotStatusBar.h"

namespace gh::UnitInBattle {

bool IsRunning() {
    return Battle::Instance() != nullptr;
}

int32_t WaveNumber() {
    return IsRunning() ? Battle::Instance()->wave_num : 0;
}

// The pointer refers to the battle's own party, so ask again rather than keep it past the battle.
const Party* PlayerParty() {
    return IsRunning() ? &Battle::Instance()->BattleParty() : nullptr;
}

const BattleEnemy* CurrentWave() {
    return IsRunning() ? &Battle::Instance()->CurrentBattleEnemy() : nullptr;
}

BattleSquadSlot* SlotOnItsSide(const QFUnitInstance& unit) {
    return IsRunning() ? BattleQueries::SearchSlotOnBattlefield(unit.id) : nullptr;
}

// Searches with the unit itself, where SlotOnItsSide passes on its id alone. Both can give null
// even during a battle, so test the result.
BattleSquadSlot* SlotOnEitherSide(const QFUnitInstance& unit) {
    return IsRunning() ? Battle::Instance()->queries.GetSlotOfUnit(&unit) : nullptr;
}

// Just the attribute that BattleInfo currently names gets a bonus. This does not ask whether a
// battle is running.
float ArenaAdvantage(Unit::AttributeType attribute) {
    const bool isFavoured = static_cast<int32_t>(attribute) == BattleInfo::Instance().CurrentPVPAttribute;
    return isFavoured ? ArenaBuffSys::GetAttributeAdvantageValue(attribute) : 0;
}

QFUnitInstance* UnitOf(const BattleSquadSlot& slot) {
    return slot.Unit();
}

bool IsEnemy(const BattleSquadSlot& slot) {
    return !slot.IsHeroSide();
}

bool IsForBattle(const BattleSquadSlot& slot) {
    return slot.use_type == SquadUse::FOR_BATTLE;
}

// Both numbers become floats before the division: 300 of 1200 gives 0.25, where whole numbers
// would give 0.
float HPShare(const BattleSquadSlot& slot) {
    // While the slot is being filled it has no maximum yet, and nothing is lost.
    return slot.MAX_HP() > 0 ? static_cast<float>(slot.HP()) / static_cast<float>(slot.MAX_HP()) : 1;
}

int32_t Distance(const BattleSquadSlot& slot, const BattleSquadSlot& other) {
    return slot.GetDistance(other);
}

int32_t LivingOpponents(const BattleSquadSlot& slot) {
    const BattleSquad* opponents = slot.GetOpponentBattleSquad();
    return opponents ? opponents->GetAliveSlotCount() : 0;
}

int32_t AttributesInSquad(const BattleSquadSlot& slot) {
    const BattleSquad* squad = slot.GetBattleSquad();
    return squad ? squad->GetAttributeCount() : 0;
}

int32_t TurnsSavedForCritical(const BattleSquadSlot& slot) {
    return slot.awakenedSkillDish.GetBattleInfo().SAVE_TURNCOUNT_FOR_CRITICAL;
}

// Sums over the slot's buffs, while EffectSum puts the same kind of question to its awakened
// skills. A caller that wants both must add them.
float BuffSum(const BattleSquadSlot& slot, const PatternSum& sum) {
    return slot.buffDish.Sum(sum);
}

float EffectSum(const BattleSquadSlot& slot, const PatternSum& sum) {
    return slot.awakenedSkillDish.Sum(sum);
}

const BuffInstance* FindBuff(const BattleSquadSlot& slot, int32_t pattern) {
    return slot.buffDish.GetBuff(pattern);
}

const BuffInstance* ShieldBuff(const BattleSquadSlot& slot) {
    return slot.buffDish.GetBuffTypeShield();
}

// A slot without its display object shows nothing, so the call also works where no display is
// attached.
void ShowRise(BattleSquadSlot& slot, SkillInvocationProtocal::InvocationType text) {
    if (slot.bar.bsuiInfo) slot.bar.bsuiInfo->AddEffectFont(text, "Buff_font_UP_Blue");
}

void SetSkillCooltimes(BattleSquadSlot& slot) {
    slot.SetSkillCooltimes();
}

void SetDefaultStat(BattleSquadSlot& slot) {
    slot.SetDefaultStat();
}

}  // namespace gh::UnitInBattle
