#pragma once

#include <concepts>
#include <span>

#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleTargetSet.h"
#include "battle/targeting/TargetGrid.h"

namespace gh {

// The steps of which the targeting rules are made. It fills one target set from one squad: each unit that is taken
// becomes an entry and counts once; a marker shows on the ground, and a position says where the skill's effect plays.
class TargetPicker {
public:
    enum class UNIT_STATUE_TYPE { ALIVE, DIE, DEBUFF, BUFF };
    enum class HP_ALIGN { LOW, HIGH };
    enum class Markers { OnAll, OnTaken };  // Of a shape's places.
    using Type = BattleTargetSquad::TARGET_TYPE;
    using Places = std::span<const int>;  // -1 is skipped.

    TargetPicker(BattleSquadSlot& actor, BattleSquad& among, BattleTargetSet& targets)
        : self(actor), squad(among), bts(targets) {}

    BattleSquadSlot& self;
    BattleSquad& squad;
    BattleTargetSet& bts;

    TargetPicker Among(BattleSquad& other) const { return {self, other, bts}; }
    BattleSquadSlot& At(int place) const { return *squad.squad[place]; }
    int OwnPlace() const { return self.GetSlotCampBoardIndex(); }
    static bool IsPreview();
    static bool Passes(const BattleSquadSlot& slot, UNIT_STATUE_TYPE state);  // An empty slot never does.

    // --- Single steps

    void Add(const BattleSquadSlot& slot, Type type = Type::SUB);
    void Take(const BattleSquadSlot& slot, Type type = Type::SUB);  // With a marker.
    static void Mark(const BattleSquadSlot& slot);
    static void ClearMarkers();  // Not in a use check, which must leave those of the running action alone.
    void Position(int place) { bts.AddPosition(&squad, place); }
    bool HasScopeEffect() const;  // The skill's effect covers an area.
    void ScopePosition();         // The centre, for such a skill.

    // --- Shapes

    // The units on these places for which the test holds.
    void Shape(Places places, Markers markers, const std::predicate<const BattleSquadSlot&> auto& test);
    void Shape(Places places, UNIT_STATUE_TYPE state = UNIT_STATUE_TYPE::ALIVE);        // With markers on all.
    void PlayedShape(Places places, UNIT_STATUE_TYPE state = UNIT_STATUE_TYPE::ALIVE);  // The same, at the centre.
    // The whole squad, played at its centre.
    void All(Markers markers, const std::predicate<const BattleSquadSlot&> auto& test);
    void Target_All_By_Squad(UNIT_STATUE_TYPE state, const BattleSquadSlot* excludeSlot = nullptr,
                             bool isContainBoss = true);
    void Targeting_MAX_HP();          // The unhurt ...
    void Targeting_Exclude_MAX_HP();  // ... and the hurt.
    // The line through a place, with or without the unit there. Answers its last other living place, or -1.
    enum class Through { Including, Without };
    int Target_Row(int place, Through through, UNIT_STATUE_TYPE state = UNIT_STATUE_TYPE::ALIVE);
    int Target_Col(int place, Through through, UNIT_STATUE_TYPE state = UNIT_STATUE_TYPE::ALIVE);
    void PlayedRow(int place, Through through = Through::Including);  // These two also play at the line's middle.
    void PlayedColumn(int place, Through through = Through::Including);
    void Targeting_Four_Direction(bool bInclude, UNIT_STATUE_TYPE state);  // Around the actor.
    void Targeting_Eight_Direction(int place);                             // The living around it, played there.

    // --- By chance and by order

    SlotList Those(const std::predicate<const BattleSquadSlot&> auto& test) const;  // Of the occupied slots.
    static BattleSquadSlot* AnyOf(const SlotList& slots);                           // None of none.
    void Draw(SlotList candidates, int count);
    void Targeting_Random(UNIT_STATUE_TYPE state, int count, const BattleSquadSlot* excludeSlot = nullptr);
    // The living, those with the smallest key first and equal ones by their place. Each key is read once.
    template <class Key>
    SlotList Ranked(Key key) const;
    void TakeFirst(const SlotList& slots, int count, Type first = Type::SUB);
    void Targeting_RemainHP(HP_ALIGN align, int count, const BattleSquadSlot* excludeSlot = nullptr);

    int Targeting_FirstTargetIndex() const;  // The front-most of the living, and the rear-most; 0 without any.
    int Targeting_FinalTargetIndex() const;
    void Targeting_Exclude_Target1_Pattern();  // In place of the previous targets, the living who were none.

private:
    int Line(const TargetGrid::Shape<3>& line, int skipped, UNIT_STATUE_TYPE state);
};

void TargetPicker::Shape(Places places, Markers markers, const std::predicate<const BattleSquadSlot&> auto& test) {
    for (const int place : places) {
        if (place < 0) continue;
        const bool isTaken = At(place).IsExistUnit() && test(At(place));
        if (isTaken) Add(At(place));
        if (isTaken || markers == Markers::OnAll) Mark(At(place));
    }
}

void TargetPicker::All(Markers markers, const std::predicate<const BattleSquadSlot&> auto& test) {
    Shape(TargetGrid::kEverywhere, markers, test);
    Position(TargetGrid::SQUAD_CENTER_INDEX);
}

SlotList TargetPicker::Those(const std::predicate<const BattleSquadSlot&> auto& test) const {
    SlotList slots = squad.Occupied();
    slots.erase_if([&](const BattleSquadSlot* slot) { return !test(*slot); });
    return slots;
}

template <class Key>
SlotList TargetPicker::Ranked(Key key) const {
    FixedList<std::pair<std::invoke_result_t<Key, const BattleSquadSlot&>, int>, TargetGrid::kPlaces> ranks;
    for (const int place : TargetGrid::kEverywhere) {
        if (At(place).IsPossibleOnTarget()) ranks.push_back({key(At(place)), place});
    }
    std::ranges::sort(ranks);
    SlotList slots;
    for (const auto& rank : ranks) slots.push_back(&At(rank.second));
    return slots;
}

}  // namespace gh
