/*
 * Fills a target set from one squad in small steps: a test chooses slots, Add enters and counts
 * them, Mark notes their places in the battlefield's scope, and Position tells where the effect
 * plays. Shapes visit fixed places in order, while draws and rankings first build a list of slots
 * and then take from it. Entries gather across calls, so a rule can chain steps; only
 * Targeting_Exclude_Target1_Pattern empties the set.
 */
#include "battle/targeting/TargetPicker.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargettingScope.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"

namespace gh {

bool TargetPicker::IsPreview() {
    return Battlefield::CurrentUse() == SquadUse::FOR_PREVIEW;
}

bool TargetPicker::Passes(const BattleSquadSlot& slot, UNIT_STATUE_TYPE state) {
    // An empty slot leaves first, so the tests below have a unit to ask. Buffs and debuffs count
    // only on the living; a dead unit passes for DIE alone.
    if (!slot.IsExistUnit()) return false;
    switch (state) {
        case UNIT_STATUE_TYPE::ALIVE: return !slot.IsDiedUnit();
        case UNIT_STATUE_TYPE::DIE: return slot.IsDiedUnit();
        case UNIT_STATUE_TYPE::DEBUFF: return !slot.IsDiedUnit() && slot.buffDish.IsExistDebuff();
        case UNIT_STATUE_TYPE::BUFF:
            return !slot.IsDiedUnit() && (slot.buffDish.IsExistBuff() || slot.IsExistAwakendBuff());
    }
    return false;
}

// --- Single steps

void TargetPicker::Add(const BattleSquadSlot& slot, Type type) {
    // The lookup has to come before AddTarget, or a new unit would already be found and not be
    // counted. A unit taken by both a row and a column thus counts once.
    if (!bts.FindTarget(slot.unit_id)) ++bts.targetCount;
    bts.AddTarget(slot.unit_id, slot.rsc_id, type);
}

void TargetPicker::Take(const BattleSquadSlot& slot, Type type) {
    Add(slot, type);
    Mark(slot);
}

void TargetPicker::Mark(const BattleSquadSlot& slot) {
    Battlefield::Running().targetScope.AddTargetScope(slot);
}

void TargetPicker::ClearMarkers() {
    TargettingScope& markers = Battlefield::Running().targetScope;
    // Clear would also lift the block, and the check under way would then begin to note places.
    if (!markers.CheckBlockOn()) markers.Clear();
}

bool TargetPicker::HasScopeEffect() const {
    const SkillEffect* effect = bts.tSkill ? ActiveSkillSys::GetEffect(*bts.tSkill) : nullptr;
    return effect && effect->SCOPE() == SkillEffect::SCOPE_TYPE::SCOPE;
}

void TargetPicker::ScopePosition() {
    if (HasScopeEffect()) Position(TargetGrid::SQUAD_CENTER_INDEX);
}

// --- Shapes

void TargetPicker::Shape(Places places, UNIT_STATUE_TYPE state) {
    Shape(places, Markers::OnAll, [state](const BattleSquadSlot& slot) { return Passes(slot, state); });
}

void TargetPicker::PlayedShape(Places places, UNIT_STATUE_TYPE state) {
    Shape(places, state);
    Position(TargetGrid::SQUAD_CENTER_INDEX);
}

void TargetPicker::Target_All_By_Squad(UNIT_STATUE_TYPE state, const BattleSquadSlot* excludeSlot, bool isContainBoss) {
    const bool marksAll = state == UNIT_STATUE_TYPE::ALIVE || state == UNIT_STATUE_TYPE::DIE;
    for (const BattleSquadSlot* slot : squad.squad) {
        // An excluded unit or boss is left before the marking and gets no marker here, while an
        // empty slot goes on and is still marked for ALIVE and DIE.
        if (slot->IsExistUnit() && (slot == excludeSlot || (!isContainBoss && slot->Unit()->IsBoss()))) continue;
        if (Passes(*slot, state)) Take(*slot);
        if (marksAll) Mark(*slot);
    }
    Position(TargetGrid::SQUAD_CENTER_INDEX);
}

void TargetPicker::Targeting_MAX_HP() {
    All(Markers::OnTaken, [](const BattleSquadSlot& slot) { return !slot.IsDiedUnit() && slot.HP() == slot.MAX_HP(); });
}

void TargetPicker::Targeting_Exclude_MAX_HP() {
    All(Markers::OnTaken, [](const BattleSquadSlot& slot) { return !slot.IsDiedUnit() && slot.HP() != slot.MAX_HP(); });
}

int TargetPicker::Line(const TargetGrid::Shape<3>& line, int skipped, UNIT_STATUE_TYPE state) {
    int lastLiving = -1;
    for (const int place : line) {
        // A skipped place is passed over only while a unit stands there; empty, it still gets its
        // marker. The answer ignores the state asked for: in row 1, 4, 7 without 4, with 1 and 7
        // living, it is 7 even for DIE.
        if (place == skipped && At(place).IsExistUnit()) continue;
        if (Passes(At(place), state)) Add(At(place));
        if (At(place).IsExistLivingUnit()) lastLiving = place;
        Mark(At(place));
    }
    return lastLiving;
}

int TargetPicker::Target_Row(int place, Through through, UNIT_STATUE_TYPE state) {
    return Line(TargetGrid::rowRule[TargetGrid::RowOf(place)], through == Through::Without ? place : -1, state);
}

int TargetPicker::Target_Col(int place, Through through, UNIT_STATUE_TYPE state) {
    return Line(TargetGrid::colRule[TargetGrid::ColumnOf(place)], through == Through::Without ? place : -1, state);
}

void TargetPicker::PlayedRow(int place, Through through) {
    Target_Row(place, through);
    // Place 8 lies in row 2, which holds 2, 5 and 8, so the effect plays at 5.
    Position(TargetGrid::rowRule[TargetGrid::RowOf(place)][1]);
}

void TargetPicker::PlayedColumn(int place, Through through) {
    Target_Col(place, through);
    Position(TargetGrid::colRule[TargetGrid::ColumnOf(place)][1]);
}

void TargetPicker::Targeting_Four_Direction(bool bInclude, UNIT_STATUE_TYPE state) {
    if (bInclude) Shape(std::array{OwnPlace()}, state);
    // Places off the board come as -1 and are skipped: around place 0 only 3 and 1 remain.
    Shape(TargetGrid::FourAround(OwnPlace()), state);
    Position(OwnPlace());
}

void TargetPicker::Targeting_Eight_Direction(int place) {
    Shape(TargetGrid::EightAround(place), Markers::OnTaken, std::mem_fn(&BattleSquadSlot::IsPossibleOnTarget));
    Position(place);
}

// --- By chance and by order

BattleSquadSlot* TargetPicker::AnyOf(const SlotList& slots) {
    return slots.empty() ? nullptr : slots[Random::Int(0, static_cast<int>(slots.size()))];
}

void TargetPicker::Draw(SlotList candidates, int count) {
    if (candidates.empty()) return;
    // Each drawn slot leaves the list, so none comes twice, and asking for three of two candidates
    // takes two.
    for (; count > 0 && !candidates.empty(); --count) {
        const BattleSquadSlot* drawn = AnyOf(candidates);
        Take(*drawn);
        candidates.erase_if([drawn](const BattleSquadSlot* slot) { return slot == drawn; });
    }
    ScopePosition();
}

void TargetPicker::Targeting_Random(UNIT_STATUE_TYPE state, int count, const BattleSquadSlot* excludeSlot) {
    Draw(Those([=](const BattleSquadSlot& slot) { return &slot != excludeSlot && Passes(slot, state); }), count);
}

void TargetPicker::TakeFirst(const SlotList& slots, int count, Type first) {
    for (int i = 0; i < count && i < std::ssize(slots); ++i) Take(*slots[i], i == 0 ? first : Type::SUB);
}

void TargetPicker::Targeting_RemainHP(HP_ALIGN align, int count, const BattleSquadSlot* excludeSlot) {
    // Ranked sorts upwards, so HIGH negates both keys: rates 50 and 90 become -50 and -90, and 90
    // leads. Equal rates are settled by HP, then by place.
    const int sign = align == HP_ALIGN::LOW ? 1 : -1;
    SlotList slots =
        Ranked([sign](const BattleSquadSlot& slot) { return std::pair(sign * slot.RemainHPRate(), sign * slot.HP()); });
    // Removed before the taking, so that the excluded slot does not use up one of the count.
    slots.erase_if([excludeSlot](const BattleSquadSlot* slot) { return slot == excludeSlot; });
    TakeFirst(slots, count);
}

int TargetPicker::Targeting_FirstTargetIndex() const {
    const SlotList living = squad.Living();
    return living.empty() ? 0 : squad.IndexOfMain(living[0]);
}

int TargetPicker::Targeting_FinalTargetIndex() const {
    const SlotList living = squad.Living();
    return living.empty() ? 0 : squad.IndexOfMain(living[living.size() - 1]);
}

void TargetPicker::Targeting_Exclude_Target1_Pattern() {
    // Collected before the set is cleared, because the test reads the old targets from it.
    const SlotList others =
        Those([this](const BattleSquadSlot& slot) { return slot.IsLivingUnit() && !bts.FindTarget(slot.unit_id); });
    bts.Clear();
    TakeFirst(others, TargetGrid::kPlaces);
}

}  // namespace gh
