// The targeting rules that reach the opponents, or both squads.

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/TargetRule.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Random.h"

namespace gh {
namespace {
namespace opponents {

using namespace TargetGrid;
using Picker = TargetPicker;
using Slot = BattleSquadSlot;
using Element = Unit::AttributeType;
using enum Picker::UNIT_STATUE_TYPE;
using enum Picker::HP_ALIGN;
using enum Picker::Markers;
using enum Picker::Through;
using enum Picker::Type;

// --- The usual enemy

// The living as the actor meets them: its own row first, each row from the front.
SlotList InLaneOrder(const Picker& p) {
    // The first table gives the order of rows for the actor's own row, the second the places
    // within a row. Places that fail IsPossibleOnTarget are left out, so the list may be shorter
    // than the board or empty.
    SlotList met;
    for (const int row : targetDefaultRule[RowOf(p.OwnPlace())]) {
        for (const int place : rowRule[row]) {
            if (p.At(place).IsPossibleOnTarget()) met.push_back(&p.At(place));
        }
    }
    return met;
}

// Takes the head of the lane order as the main target. The rules built on FromUsualEnemy read it
// back through FirstTakenPlace, so it has to be the first target entered.
void UsualEnemy(Picker& p) {
    p.TakeFirst(InLaneOrder(p), 1, MAIN);
}

// With two or more enemies in lane order the one at index 1 is taken; a lone enemy at index 0
// stands in for it, and an empty list leaves the targets untouched.
void SecondEnemy(Picker& p) {
    const SlotList met = InLaneOrder(p);
    if (!met.empty()) p.Take(*met[met.size() > 1 ? 1 : 0], MAIN);
}

// Turns the first target back into a place on p.squad by its unit id. The answer is -1 while
// nothing is taken, so callers test for 0 or more before they use it as an index.
int FirstTakenPlace(const Picker& p) {
    return p.bts.FirstTarget() ? p.squad.IndexOfMain(p.bts.FirstTarget()->unit_id) : -1;
}

// The usual enemy, and if there is one, more around its place.
template <auto More>
void FromUsualEnemy(Picker& p) {
    // The pick must come first, since its place is what More works around. More is not called when
    // nobody was taken, so the functions passed in may index the board with main unchecked.
    UsualEnemy(p);
    if (const int main = FirstTakenPlace(p); main >= 0) More(p, main);
}

// The main target is already in the list, so both lines are asked for Without it; otherwise it
// would be entered again by its row and once more by its column.
void RowAndColumn(Picker& p, int main) {
    p.Target_Row(main, Without);
    p.Target_Col(main, Without);
    p.Position(main);
}

// Each living unit in the main row brings in its whole column. A column whose place in that row is
// empty or fallen is skipped, even if others in it are alive. Only the main column is taken
// Without its unit, because UsualEnemy has entered that one.
void ColumnsAlongTheRow(Picker& p, int main) {
    for (const int place : rowRule[RowOf(main)]) {
        if (p.At(place).IsExistLivingUnit()) p.Target_Col(place, place == main ? Without : Including);
    }
    p.Position(SQUAD_CENTER_INDEX);
}

// Counts the living on the three places of a row or column. TwoRows uses it to choose a second row
// and FullestLine to compare lines.
int LivingIn(const Picker& p, const Shape<3>& line) {
    return static_cast<int>(std::ranges::count_if(line, [&](int place) { return p.At(place).IsExistLivingUnit(); }));
}

// The second row depends on the first. From row 0 or 2 it is the middle row 1. From row 1 it is
// row 2 only if row 0 has no living unit and row 2 has some; in all other cases, also when both
// are empty, it is row 0.
void TwoRows(Picker& p, int main) {
    p.PlayedRow(main, Without);
    if (RowOf(main) != 1) return p.PlayedRow(1);
    p.PlayedRow(LivingIn(p, rowRule[0]) == 0 && LivingIn(p, rowRule[2]) > 0 ? 2 : 0);
}

// The walk starts one step behind main, so the rest of the main column is not hit, only the full
// columns further back. Back_Idx turns negative past the last column, which ends the loop.
void ColumnsBehind(Picker& p, int main) {
    for (int place = Back_Idx(main); place >= 0; place = Back_Idx(place)) p.Target_Col(place, Including);
    p.Position(main);
}

// Target_Row hands back the last place it reached, or a negative number if it found none, and then
// main itself is the corner. The corner unit is already taken by then, so its column is added
// Without it.
void RowAndItsLastColumn(Picker& p, int main) {
    const int last = p.Target_Row(main, Without), corner = last >= 0 ? last : main;
    p.Target_Col(corner, Without);
    p.Position(corner);
}

// --- Splashes

using Walk = FixedList<int, kPlaces>;

// From unit to neighbouring unit by chance, until the last one has no neighbour left that was not met.
Walk Splash(const Picker& p, int start) {
    // No place enters the walk twice, so a list of kPlaces is long enough. The start is entered
    // without a test; it is up to the caller to pass a sensible one.
    Walk walk;
    for (int at = start; at >= 0;) {
        walk.push_back(at);
        Walk near;
        // The exchange hands the current place to EightAround and sets at to -1 in the same step.
        // Unless a new neighbour is found below, at stays negative and the outer loop ends.
        for (const int place : EightAround(std::exchange(at, -1))) {
            if (place >= 0 && p.At(place).IsPossibleOnTarget()) near.push_back(place);
        }
        // Settled before any candidate is struck off. With one neighbour no random number is
        // drawn; with several, a number is drawn on each try, even when only one candidate is
        // left.
        const bool hasChoice = near.size() > 1;
        // Places already met are still among the candidates. Drawing one of them only strikes it
        // off and the loop tries again, so there are at most as many tries as neighbours.
        while (at < 0 && !near.empty()) {
            const int next = near[hasChoice ? Random::Int(0, static_cast<int>(near.size())) : 0];
            if (!walk.contains(next)) at = next;
            near.erase_if([next](int place) { return place == next; });
        }
    }
    return walk;
}

// The walk begins with main itself, which UsualEnemy has already taken, so it is skipped here. The
// others are taken in the order the splash reached them.
void Targeting_Splash(Picker& p, int main) {
    for (const int place : Splash(p, main)) {
        if (place != main) p.Take(p.At(place));
    }
}

// Six hits, in splashes that each begin where the last one ended. A unit without neighbours is hit once.
void Targeting_Splash_Multy(Picker& p, int main) {
    // The hits are gathered in targetSplashDic, which has to be empty on entry: the test for an
    // empty list below is how the first walk is told from the later ones.
    constexpr size_t kHits = 6;
    SlotList& hits = p.bts.targetSplashDic;
    for (int start = main; hits.size() < kHits;) {
        const Walk walk = Splash(p, start);
        // Only the first walk counts its own start; a later one starts on the unit hit last, so
        // index 0 is passed over. If each walk meets 4 units, the first gives 4 hits, the second
        // adds its units 2 and 3, and the limit of 6 stops it there.
        for (size_t i = hits.empty() ? 0 : 1; i < walk.size() && hits.size() < kHits; ++i)
            hits.push_back(&p.At(walk[i]));
        // A walk of one found no neighbour and would add no more hits, so without this break the
        // loop would never reach six.
        if (walk.size() == 1) break;
        start = walk[walk.size() - 1];
    }
    // Markers set for the first target are wiped before the hits are taken, in order, from the
    // finished list.
    Picker::ClearMarkers();
    for (const Slot* hit : hits) p.Take(*hit);
}

// Starts from the enemy at the actor's own place number. If that one cannot be targeted, the usual
// enemy becomes the start and the same splashes follow from there.
void SplashesFromOpposite(Picker& p) {
    if (!p.At(p.OwnPlace()).IsPossibleOnTarget()) return FromUsualEnemy<Targeting_Splash_Multy>(p);
    p.Add(p.At(p.OwnPlace()), MAIN);
    Targeting_Splash_Multy(p, p.OwnPlace());
}

// --- By chance

void BetweenAtRandom(Picker& p, int least, int most) {
    // The upper end of Random::Int is not included, hence the added 1: for 1 to 2 the call is
    // Int(1, 3), which gives 1 or 2.
    p.Targeting_Random(ALIVE, Random::Int(least, most + 1));
}

void RandomRow(Picker& p) {
    // A unit is drawn rather than a row, so the row played has at least one living enemy, and a
    // row with more of them has more chances. With nobody alive nothing happens.
    if (const Slot* drawn = Picker::AnyOf(p.squad.Living())) p.PlayedRow(p.squad.IndexOfMain(drawn));
}

// The random pick stays as a target, but the positions set along with it are dropped before the
// column is played. The column is then asked for Without the drawn unit, which is already in the
// list.
void RandomColumn(Picker& p) {
    p.Targeting_Random(ALIVE, 1);
    p.bts.ClearPositions();
    if (const int drawn = FirstTakenPlace(p); drawn >= 0) p.PlayedColumn(drawn, Without);
}

void RandomUnitAndAround(Picker& p) {
    // The unit is drawn directly because its slot is needed twice, as the main target and as the
    // middle of the eight directions. A null draw means there is nobody to hit.
    const Slot* drawn = Picker::AnyOf(p.Those([](const Slot& slot) { return !slot.IsDiedUnit(); }));
    if (!drawn) return;
    p.Take(*drawn, MAIN);
    p.Targeting_Eight_Direction(p.squad.IndexOfMain(drawn));
}

// First a living unit is drawn, then one of the boxes that contain its place, so the box cannot
// miss everybody. This relies on boxRule covering each place: otherwise the list of boxes would be
// empty and the draw from it would have nothing to index.
void Target_Box(Picker& p) {
    p.Targeting_Random(ALIVE, 1);
    const int drawn = FirstTakenPlace(p);
    if (drawn < 0) return;
    FixedList<Shape<4>, std::size(boxRule)> boxes;
    for (const Shape<4>& box : boxRule) {
        if (std::ranges::count(box, drawn) > 0) boxes.push_back(box);
    }
    const Shape<4> box = boxes[Random::Int(0, static_cast<int>(boxes.size()))];
    p.Shape(box, OnAll, std::mem_fn(&Slot::IsLivingUnit));
    // With a scope effect one position, the first place of the box, replaces those set so far.
    // Without one they stay as they are.
    if (!p.HasScopeEffect()) return;
    p.bts.ClearPositions();
    p.Position(box[0]);
}

// The more enemies there are, the likelier that only one is picked; never a boss.
void OneOrAll(Picker& p) {
    // The chance is in ten-thousandths and doubled against a player. Four living enemies give (4 -
    // 1) * 1000 = 3000, or 6000 against a player; from five on it stays at 4000 or 8000. A single
    // enemy gives 0, which fails the test below and leads to the branch for all.
    const int chance =
        (std::min(5, p.squad.GetAliveSlotCount()) - 1) * 1000 * (Battle::Kind().IsAgainstPlayer() ? 2 : 1);
    const int draw = Random::Int(0, 10'000);
    if (chance >= 1 && draw <= chance && !Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_RAID)) {
        // Targeting_Random can leave out one slot, and the first living boss found is the one
        // handed over.
        const SlotList bosses = p.Those([](const Slot& slot) { return slot.IsLivingUnit() && slot.Unit()->IsBoss(); });
        p.Targeting_Random(ALIVE, 1, bosses.empty() ? nullptr : bosses[0]);
    }
    // A count below 1 means that the single pick was not tried or found nobody, for instance when
    // a boss is the only enemy left. Both cases switch to the whole squad, and isPatternChange
    // records it.
    p.bts.isPatternChange = p.bts.targetCount < 1;
    if (p.bts.isPatternChange) p.Target_All_By_Squad(ALIVE);
    p.ScopePosition();
}

// The first pass finds the highest number of living units, the second collects the lines that
// reach it, and chance settles ties. Rows with 2, 3 and 3 living leave a draw between the last
// two. With nobody alive all three tie at 0, so the draw always has something to choose from.
void FullestLine(Picker& p, std::span<const Shape<3>, 3> lines) {
    int most = 0;
    for (const Shape<3>& line : lines) most = std::max(most, LivingIn(p, line));
    FixedList<Shape<3>, 3> fullest;
    for (const Shape<3>& line : lines) {
        if (LivingIn(p, line) == most) fullest.push_back(line);
    }
    const Shape<3> line = fullest[Random::Int(0, static_cast<int>(fullest.size()))];
    p.Shape(line, OnTaken, std::mem_fn(&Slot::IsLivingUnit));
    p.Position(line[1]);
}

// --- By what they are

int32_t DefenceOf(const Slot& slot) {
    // Reads through Unit(), so the slot must hold one. The filters that call this ask IsLivingUnit
    // first for that reason.
    return slot.Unit()->ability.fEnvAbility.DEF();
}

void Targeting_ATK(Picker& p, int count, bool isUp) {
    // The sign turns the order round: attacks of 300 and 500 rank as -500 and -300 with isUp, and
    // as 300 and 500 without it. The value is widened to 64 bits before the multiplication, so the
    // change of sign cannot overflow.
    const auto rank = [isUp](const Slot& slot) {
        return int64_t{slot.Unit()->ability.fEnvAbility.ATK()} * (isUp ? -1 : 1);
    };
    p.TakeFirst(p.Ranked(rank), count, MAIN);
}

void Targeting_DEF(Picker& p) {
    p.TakeFirst(p.Ranked([](const Slot& slot) { return -int64_t{DefenceOf(slot)}; }), 1, MAIN);
}

// The unit is taken without MAIN here, and the position is then set by hand on its place if anyone
// was taken.
void Targeting_Speed(Picker& p) {
    p.TakeFirst(p.Ranked([](const Slot& slot) { return -int64_t{slot.Unit()->ability.fEnvAbility.ATB_SPEED()}; }), 1);
    if (const int taken = FirstTakenPlace(p); taken >= 0) p.Position(taken);
}

void Targeting_DEF_Low_ByTargetSlot(Picker& p) {
    // The actor's defence is read only if there is a living enemy to compare with. The comparison
    // is strict: against an own defence of 200, an enemy with 199 is taken and one with 200 is
    // not.
    const int32_t own = p.squad.GetAliveSlotCount() > 0 ? DefenceOf(p.self) : 0;
    p.All(OnTaken, [own](const Slot& slot) { return slot.IsLivingUnit() && DefenceOf(slot) < own; });
}

// An equal rate counts too, so when rule 3547 runs this over the actor's own squad, a living actor
// qualifies as well. The picker comes by value, which lets that rule hand over the result of Among
// directly.
void Targeting_HP_Rate_Low_ByTargetSlot(Picker p, bool isContainBoss) {
    p.All(OnTaken, [&](const Slot& slot) {
        return slot.IsLivingUnit() && (isContainBoss || !slot.Unit()->IsBoss()) &&
               slot.RemainHPRate() <= p.self.RemainHPRate();
    });
}

// The preview's dummies count as being of any element.
void Targeting_Attribute(Picker& p, std::initializer_list<Element> elements) {
    // The captured list only refers to the caller's array, so this filter must not be kept beyond
    // the call.
    p.All(OnAll, [elements](const Slot& slot) {
        return slot.IsLivingUnit() &&
               (Picker::IsPreview() || std::ranges::count(elements, slot.UnitRSC()->Attribute()) > 0);
    });
}

// Every unit is marked, also one that is left out.
void AllByBuffs(Picker& p, bool (*isTaken)(const BuffDish& buffs)) {
    // Add enters a target without marking it, so marking can be done apart and also reach units
    // that fail the buff test or have fallen.
    for (const Slot* slot : p.squad.Occupied()) {
        if (!slot->IsDiedUnit() && isTaken(slot->buffDish)) p.Add(*slot);
        Picker::Mark(*slot);
    }
    p.Position(SQUAD_CENTER_INDEX);
}

// The filter is a plain function pointer, so the lambdas in the table must not capture anything.
// Unlike in AllByBuffs, only units that pass are marked.
void LivingByBuffs(Picker& p, bool (*isTaken)(const BuffDish& buffs)) {
    p.Shape(kEverywhere, OnTaken,
            [isTaken](const Slot& slot) { return slot.IsLivingUnit() && isTaken(slot.buffDish); });
}

void Observed(Picker& p) {
    LivingByBuffs(p, [](const BuffDish& buffs) { return buffs.IsExistBuffPattern(SkillPatternInfo::OBSERVATION); });
    p.ScopePosition();
}

// --- By who stands opposite

void ForEachFacingPair(Picker& p, const std::invocable<const Slot&, const Slot&> auto& visit) {
    // Two units face each other when they have the same place number in their squads, and both
    // must be alive to be visited. The scope position is set once after all pairs, even if there
    // were none.
    for (const int place : kEverywhere) {
        const Slot& ally = *p.self.GetBattleSquad()->squad[place];
        if (ally.IsExistLivingUnit() && p.At(place).IsExistLivingUnit()) visit(ally, p.At(place));
    }
    p.ScopePosition();
}

// The marker shows the actor, not the targets.
void FacingAllies(Picker& p, bool onlyWithBuff) {
    ForEachFacingPair(p, [&](const Slot&, const Slot& enemy) {
        if (onlyWithBuff && !enemy.buffDish.IsExistBuff()) return;
        p.Add(enemy);
        Picker::Mark(p.self);
    });
}

// A pair whose enemy is a boss is dropped as a whole, so the ally facing it is not taken either.
void FacingPairs(Picker& p) {
    ForEachFacingPair(p, [&](const Slot& ally, const Slot& enemy) {
        if (enemy.Unit()->IsBoss()) return;
        p.Take(ally, MAIN);
        p.Take(enemy, MAIN);
    });
}

// Of both squads, but for the actor.
void Target_All(Picker& p) {
    // The actor is told apart by the address of its slot. The own squad is entered before p.squad,
    // which fixes the order of the targets.
    const auto isOther = [&](const Slot& slot) { return slot.IsLivingUnit() && &slot != &p.self; };
    p.Among(*p.self.GetBattleSquad()).Shape(kEverywhere, OnAll, isOther);
    p.Shape(kEverywhere, OnAll, isOther);
}

void RowOfPreviousTarget(Picker& p) {
    // The old main target has to be fetched before Clear empties the targets. Its row is looked up
    // in the squad it belongs to, which need not be p.squad. Without an old target nothing is
    // changed.
    const Slot* main = p.bts.mainFirstTarget() ? p.bts.mainFirstTarget()->GetBSS() : nullptr;
    if (!main) return;
    p.bts.Clear();
    p.Take(*main, MAIN);
    p.Among(*main->GetBattleSquad()).Target_Row(main->GetSlotCampBoardIndex(), Without);
}

constexpr auto kTheirs = TargetingPattern::TARGET_SQUAD::OPPONENT_SQUAD,
               kBoth = TargetingPattern::TARGET_SQUAD::ALL_SQUAD;

// clang-format off
constexpr TargetRule kRules[] = {
    {2000, kTheirs, kAlwaysUsable, UsualEnemy},
    {2002, kTheirs, kAlwaysUsable, FromUsualEnemy<[](Picker& p, int main) { p.PlayedRow(main, Without); }>},
    {2011, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 1); }},
    {2012, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 2); }},
    {2013, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 3); }},
    {2014, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 4); }},
    {2017, kTheirs, kAlwaysUsable, RandomRow},
    {2018, kTheirs, kAlwaysUsable, RandomColumn},
    {2022, kTheirs, kAlwaysUsable, [](Picker& p) {
        // Each living unit in the column of the first target brings in its whole row; a row whose
        // place in that column has no living unit is left out.
        const Shape<3>& front = colRule[ColumnOf(p.Targeting_FirstTargetIndex())];
        for (const int place : front) {
            if (p.At(place).IsExistLivingUnit()) p.Target_Row(place, Including);
        }
        p.Position(front[1]);
    }},
    {2024, kTheirs, kAlwaysUsable, [](Picker& p) { p.PlayedColumn(p.Targeting_FirstTargetIndex()); }},
    {2034, kTheirs, kAlwaysUsable, [](Picker& p) { p.PlayedColumn(p.Targeting_FinalTargetIndex()); }},
    {2045, kTheirs, kNeedsTarget, [](Picker& p) { p.PlayedShape(crossRule); }},
    {2046, kTheirs, kAlwaysUsable, FromUsualEnemy<RowAndColumn>},
    {2047, kTheirs, kAlwaysUsable, [](Picker& p) { p.Target_All_By_Squad(ALIVE); }},
    {2049, kTheirs, kAlwaysUsable, [](Picker& p) {
        // The corners are tried only when the cross found nobody, and the markers of the failed
        // cross are removed first so that they do not show beside the new ones.
        p.PlayedShape(crossRule);
        if (p.bts.targetCount > 0) return;
        Picker::ClearMarkers();
        p.PlayedShape(cornerRule);
    }},
    {2061, kTheirs, kAlwaysUsable, [](Picker& p) { Targeting_ATK(p, 1, true); }},
    {2062, kTheirs, kAlwaysUsable, [](Picker& p) { Targeting_ATK(p, 2, true); }},
    {2063, kTheirs, kAlwaysUsable, [](Picker& p) { Targeting_ATK(p, 3, true); }},
    {2073, kTheirs, kAlwaysUsable, [](Picker& p) { Targeting_ATK(p, 3, false); }},
    {2081, kTheirs, kAlwaysUsable, Targeting_DEF},
    {2101, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(HIGH, 1); }},
    {2111, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 1); }},
    {2112, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 2); }},
    {2113, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 3); }},
    {2121, kTheirs, kAlwaysUsable, Targeting_Speed},
    {2140, kTheirs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(BUFF, 1); }},
    {2145, kTheirs, kNeedsTarget, [](Picker& p) { p.PlayedShape(crossRule, BUFF); }},
    {2147, kTheirs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(BUFF); }},
    {2150, kTheirs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DEBUFF, 1); }},
    {2157, kTheirs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(DEBUFF); }},
    {2227, kTheirs, kAlwaysUsable, FromUsualEnemy<Targeting_Splash>},
    {2233, kTheirs, kAlwaysUsable, [](Picker& p) {
        // When the first and the last target stand in the same column, it is played only once; a
        // second call would go over the same units again.
        const int first = p.Targeting_FirstTargetIndex(), last = p.Targeting_FinalTargetIndex();
        p.PlayedColumn(first);
        if (ColumnOf(last) != ColumnOf(first)) p.PlayedColumn(last);
    }},
    {2247, kTheirs, kNeedsTarget, Targeting_DEF_Low_ByTargetSlot},
    {2286, kTheirs, kAlwaysUsable, FromUsualEnemy<Targeting_Splash_Multy>},
    {2294, kTheirs, kAlwaysUsable, FromUsualEnemy<ColumnsAlongTheRow>},
    {2300, kTheirs, kAlwaysUsable, SecondEnemy},
    {2311, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, 2); }},
    {2312, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, 3); }},
    {2313, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, 4); }},
    {2314, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, 5); }},
    {2315, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, 6); }},
    {2316, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 1, p.squad.GetAliveSlotCount()); }},
    {2327, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_Attribute(p, {Element::FIRE, Element::WATER, Element::WOOD}); }},
    {2337, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_Attribute(p, {Element::LIGHT, Element::DARK}); }},
    {2347, kTheirs, kNeedsTarget, [](Picker& p) { p.Targeting_Exclude_MAX_HP(); }},
    {2357, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Exclude_Target1_Pattern(); }},
    {2367, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_Attribute(p, {Element::FIRE, Element::WATER, Element::WOOD, Element::DARK}); }},
    {2377, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_Attribute(p, {Element::FIRE, Element::WATER, Element::WOOD, Element::LIGHT}); }},
    {2391, kTheirs, kAlwaysUsable, [](Picker& p) { FullestLine(p, rowRule); }},
    {2393, kTheirs, kAlwaysUsable, [](Picker& p) { FullestLine(p, colRule); }},
    {2407, kTheirs, kNeedsTarget, [](Picker& p) { AllByBuffs(p, [](const BuffDish& b) { return !b.IsExistBuffType_GROGGY(); }); }},
    {2408, kTheirs, kNeedsTarget, [](Picker& p) { AllByBuffs(p, [](const BuffDish& b) { return b.IsExistBuffType_CONT_DMG(); }); }},
    {2413, kTheirs, kAlwaysUsable, [](Picker& p) { BetweenAtRandom(p, 3, 6); }},
    {2507, kTheirs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(ALIVE, nullptr, /*isContainBoss=*/false); }},
    {2517, kTheirs, kNeedsTarget, [](Picker& p) { FacingAllies(p, false); }},
    {2527, kTheirs, kNeedsTarget, [](Picker& p) { FacingAllies(p, true); }},
    {2547, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_HP_Rate_Low_ByTargetSlot(p, true); }},
    {2551, kTheirs, kAlwaysUsable, OneOrAll},
    {2617, kTheirs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, std::min(p.self.GetBattleSquad()->SquadAliveCount(), 6)); }},
    {2697, kTheirs, kAlwaysUsable, [](Picker& p) { LivingByBuffs(p, [](const BuffDish& b) { return b.IsExistBuff_FASCINATED(); }); }},
    {2707, kTheirs, kAlwaysUsable, [](Picker& p) { LivingByBuffs(p, [](const BuffDish& b) { return b.IsExistBuff_SEEDS_OF_LIFE(); }); }},
    {2716, kTheirs, kAlwaysUsable, SplashesFromOpposite},
    {2727, kTheirs, kAlwaysUsable, [](Picker& p) { LivingByBuffs(p, [](const BuffDish& b) { return !b.IsExistBuff_FASCINATED(); }); }},
    {2737, kTheirs, kNeedsTarget, Observed},
    {2747, kTheirs, kNeedsTarget, [](Picker& p) {
        LivingByBuffs(p, [](const BuffDish& b) { return b.IsExistBuffPattern(SkillPatternInfo::OBSERVATION) && b.IsExistBuff(); });
        p.ScopePosition();
    }},
    {2757, kTheirs, kNeedsTarget, [](Picker& p) {
        // Observation needs two living units in the actor's squad; below that the whole enemy
        // squad is taken. The count is reset last because both branches fill in targets.
        p.self.GetBattleSquad()->GetAliveSlotCount() >= 2 ? Observed(p) : p.Target_All_By_Squad(ALIVE);
        p.bts.targetCount = 0;
    }},
    {3008, kTheirs, kAlwaysUsable, Target_All},
    {3011, kBoth, kAlwaysUsable, [](Picker& p) {
        // The draw gives 0 to 99, so each squad has an even chance. The squad is settled first,
        // whatever the number of living units in either.
        p.Among(Random::Int(0, 100) < 50 ? *p.self.GetBattleSquad() : p.squad).Targeting_Random(ALIVE, 1);
    }},
    {3517, kBoth, kAlwaysUsable, FacingPairs},
    {3547, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_HP_Rate_Low_ByTargetSlot(p.Among(*p.self.GetBattleSquad()), true); }},
    {4000, kBoth, kAlwaysUsable, nullptr},  // Those whom the previous step has hit.
    {4001, kBoth, kAlwaysUsable, nullptr},  // Whoever attacked last.
    {4002, kTheirs, kAlwaysUsable, RowOfPreviousTarget},
    {20010, kTheirs, kAlwaysUsable, FromUsualEnemy<TwoRows>},
    {20013, kTheirs, kAlwaysUsable, FromUsualEnemy<[](Picker& p, int main) { p.Targeting_Eight_Direction(main); }>},
    {20017, kTheirs, kAlwaysUsable, FromUsualEnemy<ColumnsBehind>},
    {20113, kTheirs, kAlwaysUsable, RandomUnitAndAround},
    {20116, kTheirs, kAlwaysUsable, Target_Box},
    {20318, kTheirs, kAlwaysUsable, [](Picker& p) {
        // The column in front is added only if there is one, since Front_Idx is negative for a
        // place in the foremost column.
        const int last = p.Targeting_FinalTargetIndex();
        p.PlayedColumn(last);
        if (Front_Idx(last) >= 0) p.PlayedColumn(Front_Idx(last));
    }},
    {20411, kTheirs, kAlwaysUsable, FromUsualEnemy<RowAndItsLastColumn>},
    {20412, kTheirs, kNeedsTarget, [](Picker& p) { p.PlayedShape(xRule); }},
    {20414, kTheirs, kNeedsTarget, [](Picker& p) { p.PlayedShape(cornerRule); }},
    {20423, kTheirs, kAlwaysUsable, FromUsualEnemy<[](Picker& p, int main) { RowAndColumn(p, main); p.Shape(BackDiagonals(main)); }>},
    {25547, kTheirs, kNeedsTarget, [](Picker& p) { Targeting_HP_Rate_Low_ByTargetSlot(p, false); }},
};
// clang-format on

static_assert(std::ranges::is_sorted(kRules, {}, &TargetRule::id));

}  // namespace opponents
}  // namespace

// The table is a constant that lives as long as the program, so the view stays valid. A new rule
// must be put in by ascending id, or the static_assert stops the build; equal ids would pass that
// check.
std::span<const TargetRule> OpponentTargets() {
    return opponents::kRules;
}

}  // namespace gh
