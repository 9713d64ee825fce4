/*
 * Rebuilds a unit's lists of awakened skills from their sources, and passes the set-up of cool
 * times and stats on to the slots. Each set-up clears both lists and then grants source after
 * source through AddAwakenedSkill(). The first skill of a unique number goes to
 * battleAwakenSkillList and later ones to battleUniqueAwakenSkillList, so the order of the sources
 * decides which one counts as held. The overloads for slots use the set-up for battle, the one for
 * a unit that for outside.
 */
#include "battle/targeting/AwakenedSkillBattleControl.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/Doppelgangers.h"
#include "battle/squads/BattleSquadSlot.h"
#include "data/schema/GhRSC.h"
#include "features/cards/QFCardInstance.h"

namespace gh {
namespace {

using SkillOrigin = AwakenedSkillInstance::CREATE_TYPE;

// Only the main list is searched. AddAwakenedSkill() puts no more than one skill of each number
// there, so the first match will do.
AwakenedSkillInstance* HeldWithSameNumber(const QFUnitInstance& unit, const AwakenedSkill& skill) {
    for (const auto& held : unit.battleAwakenSkillList) {
        if (held->AwakenedSkillRSC().unique_number == skill.unique_number) return held.get();
    }
    return nullptr;
}

// Null is dropped here, so callers can hand on the result of a lookup without testing it.
void Grant(QFUnitInstance& unit, const AwakenedSkill* skill, SkillOrigin origin, int64_t enableTime = 0) {
    if (skill) AwakenedSkillBattleControl::AddAwakenedSkill(unit, *skill, origin, enableTime);
}

void GrantAll(QFUnitInstance& unit, const QFUnitInstance::SkillList& skills, SkillOrigin origin) {
    for (const AwakenedSkill* skill : skills) Grant(unit, skill, origin);
}

void GrantOwnSkills(QFUnitInstance& unit) {
    for (int32_t index = 0; index < unit.RealAwakenedSkillCount(); ++index) {
        if (unit.IsAwakening(index)) Grant(unit, unit.GetRealAwakendSkill(index), SkillOrigin::EQUIPMENT);
    }
}

}  // namespace

void AwakenedSkillBattleControl::ClearAwakenedSkill(QFUnitInstance& unit) {
    unit.battleAwakenSkillList.clear();
    unit.battleUniqueAwakenSkillList.clear();
}

void AwakenedSkillBattleControl::AddAwakenedSkill(QFUnitInstance& unit, const AwakenedSkill& addSkill,
                                                  AwakenedSkillInstance::CREATE_TYPE create_type, int64_t enableTime) {
    const bool isRune = create_type == SkillOrigin::RUNE;
    auto added = std::make_shared<AwakenedSkillInstance>();
    added->rsc_id = addSkill.awakened_skill_rsc_id;
    added->createType = create_type;
    added->skillEnableTime = enableTime;
    // Runes bring the row's apply_value, while skills of every other origin bring its
    // apply_value_cypher.
    added->applyValue = isRune ? addSkill.apply_value : addSkill.apply_value_cypher;

    AwakenedSkillInstance* first = HeldWithSameNumber(unit, addSkill);
    if (first && isRune) {
        const AwakenedSkill& row = first->AwakenedSkillRSC();
        // The comparison uses the row's value and not the raised one, so that further equal runes
        // still match. If the row allows upgrades, a rune of 10 becomes 20 with a second rune of
        // 10 and 30 with a third, while one of 15 adds nothing.
        if (row.IsUpgradeApplyVal() && row.apply_value == addSkill.apply_value) first->applyValue += row.apply_value;
    }
    (first ? unit.battleUniqueAwakenSkillList : unit.battleAwakenSkillList).push_back(std::move(added));
}

bool AwakenedSkillBattleControl::IsHaveAwakenedSkill(const QFUnitInstance& unit, const AwakenedSkill& skill) {
    return HeldWithSameNumber(unit, skill) != nullptr;
}

void AwakenedSkillBattleControl::SetupAwakenedSkill(QFUnitInstance& unit) {
    ClearAwakenedSkill(unit);
    GrantOwnSkills(unit);
    GrantAll(unit, unit.legendAwakenSkillList, SkillOrigin::JEWEL);
    // Here the runes come before the card, but in battle after it. Where both carry the same
    // number, that decides which of them is held and which is the repeat.
    GrantAll(unit, unit.GetRuneSkillList(), SkillOrigin::RUNE);
    Grant(unit, unit.CardSkill(), SkillOrigin::CARD);
}

void AwakenedSkillBattleControl::SetupAwakenedSkillForBattle(QFUnitInstance& unit) {
    ClearAwakenedSkill(unit);
    GrantOwnSkills(unit);
    GrantAll(unit, unit.teamBuffList, SkillOrigin::UNIT);
    GrantAll(unit, unit.legendAwakenSkillList, SkillOrigin::JEWEL);
    GrantAll(unit, unit.commonBuffList, SkillOrigin::COMMON);
    GrantAll(unit, unit.petBuffList, SkillOrigin::PET);
    // The card's finish date goes along as the enable time, which stays 0 for the other sources.
    // The card is tested first because that date is read from it.
    if (unit.equiped_card) Grant(unit, unit.CardSkill(), SkillOrigin::CARD, unit.equiped_card->DateWorkFinish);
    // A rune can only raise a skill that is already held, so those of the sources above are in
    // reach and the hidden ones below are not.
    GrantAll(unit, unit.GetRuneSkillList(), SkillOrigin::RUNE);
    for (int32_t index = 0; index < unit.HiddenAwakendSkillCount(); ++index) {
        Grant(unit, unit.GetHiddenAwakendSkill(index), SkillOrigin::HIDDEN);
    }
    if (unit.IsDoppelganger) Grant(unit, Doppelgangers::FloorSkill(), SkillOrigin::COMMON);
}

// An empty slot is one without a unit. The pointers themselves must not be null, as they are
// dereferenced untested.
void AwakenedSkillBattleControl::SetupAwakenedSkill(Slots slots) {
    for (BattleSquadSlot* slot : slots) SetupAwakenedSkill(*slot);
}

void AwakenedSkillBattleControl::SetupAwakenedSkill(BattleSquadSlot& slot) {
    if (QFUnitInstance* unit = slot.Unit()) SetupAwakenedSkillForBattle(*unit);
}

void AwakenedSkillBattleControl::SetupActiveSkillCooltimes(Slots slots) {
    for (BattleSquadSlot* slot : slots) SetSkillCooltimes(*slot);
}

void AwakenedSkillBattleControl::SetSkillCooltimes(BattleSquadSlot& slot) {
    if (slot.Unit()) slot.SetSkillCooltimes();
}

void AwakenedSkillBattleControl::SetupStat(Slots slots) {
    for (BattleSquadSlot* slot : slots) SetDefalutStat(*slot);
}

void AwakenedSkillBattleControl::SetDefalutStat(BattleSquadSlot& slot) {
    if (slot.Unit()) slot.SetDefaultStat();
}

}  // namespace gh
