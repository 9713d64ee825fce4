// The targeting rules that reach the acting unit's own squad.

#include "battle/skills/ActiveSkillSys.h"
#include "battle/targeting/TargetRule.h"
#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"

namespace gh {
namespace {
namespace own_squad {

using namespace TargetGrid;
using Picker = TargetPicker;
using Slot = BattleSquadSlot;
using enum Picker::UNIT_STATUE_TYPE;
using enum Picker::HP_ALIGN;
using enum Picker::Markers;
using enum Picker::Through;
using enum Picker::Type;

// Many rules below begin with this and then ask for further places Without the actor, because it
// is already the main target.
void Self(Picker& p) {
    p.Take(p.self, MAIN);
    p.Position(p.OwnPlace());
}

// In the preview the one fallen ally must do for every kind.
bool IsWaterOrShown(const Slot& slot) {
    // The preview is tested first, so the unit's own attribute does not matter there.
    return Picker::IsPreview() || slot.UnitRSC()->Attribute() == Unit::AttributeType::WATER;
}

bool IsOfClassOrShown(const Slot& slot, Unit::ClassType kind) {
    return Picker::IsPreview() || slot.UnitRSC()->CLASS() == kind;
}

bool IsAliveAndImmune(const Slot& slot) {
    // Either immunity is enough. Rule 1677 takes those who pass, and rule 1667 those who fail and
    // have not fallen, so a change here moves units from one rule to the other.
    return TargetingPattern::IsImmune(slot) || TargetingPattern::IsImmuneDisturbance(slot);
}

void LongestCoolTime(Picker& p) {
    // The preview does not compare cool times; the actor itself is shown as the target.
    if (Picker::IsPreview()) return p.Take(p.self, MAIN);
    int32_t longest = 0;
    for (const Slot* slot : p.squad.Living()) longest = std::max(longest, slot->GetCurrentSkillCoolTime());
    // Nobody is waiting for a skill, so no target is taken. Without this return, everyone with a
    // cool time of 0 would match below.
    if (longest == 0) return;
    const auto waitsLongest = [longest](const Slot& slot) {
        return slot.IsLivingUnit() && slot.GetCurrentSkillCoolTime() == longest;
    };
    // AnyOf can be dereferenced here because longest was read from a living unit, so at least one
    // matches. With cool times of 3, 5 and 5 the choice is between the last two.
    p.Take(*Picker::AnyOf(p.Those(waitsLongest)), MAIN);
}

// One who has no blessing yet.
void Targeting_Random_Bless(Picker& p) {
    p.Draw(p.Those([](const Slot& slot) { return !slot.IsDiedUnit() && !slot.buffDish.IsExistBuff_BLESSING(); }), 1);
}

void SelfAndTheNextBehind(Picker& p) {
    Self(p);
    // Steps back place by place and stops at the first living ally, so gaps and fallen units in
    // between are passed over. If nobody is behind, the actor remains the only target.
    for (int place = Back_Idx(p.OwnPlace()); place >= 0; place = Back_Idx(place)) {
        if (p.At(place).IsExistLivingUnit()) return p.Take(p.At(place));
    }
}

void NeighboursWithoutBurn(Picker& p, bool withSelf) {
    // The same test is used for the actor, so one that is burning is left out even with withSelf.
    // The position is set on its place in either case.
    const auto isUnburnt = [](const Slot& slot) { return !slot.IsDiedUnit() && !slot.buffDish.IsExistBuff_BURN(); };
    p.Shape(FourAround(p.OwnPlace()), OnAll, isUnburnt);
    if (withSelf) p.Shape(std::array{p.OwnPlace()}, OnAll, isUnburnt);
    p.Position(p.OwnPlace());
}

// --- Where creatures are summoned to

using Spots = FixedList<int, kPlaces>;

// A wish is a place from 1 to 9, or 0 for any.
Spots WishedSpots(const SummonItem& summon, const std::predicate<int> auto& isFree) {
    Spots spots;
    // The wishes are served in order, and a place once given is not given again. For wishes of 5
    // and 0, place 4 comes first if it is free, then a random free place other than 4. A wish that
    // cannot be met is skipped, so the result may be shorter than the list.
    for (const int32_t wish : summon.positions) {
        Spots candidates;
        for (const int place : kEverywhere) {
            if ((wish == 0 || wish == place + 1) && isFree(place) && !spots.contains(place))
                candidates.push_back(place);
        }
        // A numbered wish has at most one candidate, at index 0; only the wish for any place needs
        // a draw.
        if (!candidates.empty())
            spots.push_back(candidates[wish == 0 ? Random::Int(0, static_cast<int>(candidates.size())) : 0]);
    }
    return spots;
}

Spots SummonSpots(const Picker& p, const SummonItem& summon) {
    const auto isEmpty = [&](int place) { return !p.At(place).IsExistUnit(); };
    // Faced means that the opposing squad has a unit at the same place number.
    const auto isFaced = [&](int place) { return p.self.GetOpponentBattleSquad()->squad[place]->IsExistUnit(); };
    // These names stand for the numbers 0, 1 and 2 in location_Type, so their order must match the
    // data.
    enum Location { Wished, WishedAndUnfaced, Faced };
    Spots spots;
    switch (summon.location_Type) {
        case Wished:  // All of them, or none.
            spots = WishedSpots(summon, isEmpty);
            // If three creatures are to come and only two wishes can be met, the list comes back
            // empty and nothing is summoned. The other two kinds may return fewer places than
            // asked for.
            return std::ssize(spots) < summon.summon_number ? Spots{} : spots;
        case WishedAndUnfaced: return WishedSpots(summon, [&](int place) { return isEmpty(place) && !isFaced(place); });
        case Faced:
            for (const int place : kEverywhere) {
                if (isEmpty(place) && isFaced(place)) spots.push_back(place);
            }
            return spots;
        default: return spots;
    }
}

void SummonPositions(Picker& p) {
    if (!p.bts.tSkill) return;
    // This has to run before SummonSpots looks for empty places, so that fallen creatures do not
    // block them.
    p.squad.ClearDiedSummonUnit();
    const auto creatures = ActiveSkillSys::CreaturesOf(p.bts.tSkill->active_skill_rsc_id);
    if (creatures.empty()) return;
    const SummonItem& summon = creatures.front();
    // Once the actor has as many summoned creatures as the row allows, no positions are given out.
    if (std::ssize(p.self.summonedIDs) >= summon.summon_number) return;
    const Spots spots = SummonSpots(p, summon);
    // Only positions are handed on, no targets are taken. The loop ends at the number to summon or
    // at the last spot found, whichever comes first; with 2 to summon and 4 spots, the first 2 are
    // used.
    for (int i = 0; i < summon.summon_number && i < std::ssize(spots); ++i) p.Position(spots[i]);
}

constexpr auto kOurs = TargetingPattern::TARGET_SQUAD::OUR_SQUAD;

// clang-format off
constexpr TargetRule kRules[] = {
    {1011, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 1); }},
    {1012, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 2); }},
    {1013, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(ALIVE, 3); }},
    {1024, kOurs, kAlwaysUsable, [](Picker& p) { p.PlayedColumn(p.Targeting_FirstTargetIndex()); }},
    {1034, kOurs, kAlwaysUsable, [](Picker& p) { p.PlayedColumn(p.Targeting_FinalTargetIndex()); }},
    {1045, kOurs, kAlwaysUsable, [](Picker& p) { p.PlayedShape(crossRule); }},
    {1047, kOurs, kAlwaysUsable, [](Picker& p) { p.Target_All_By_Squad(ALIVE); }},
    {1050, kOurs, kAlwaysUsable, Self},
    {1052, kOurs, kAlwaysUsable, [](Picker& p) { Self(p); p.PlayedRow(p.OwnPlace(), Without); }},
    {1054, kOurs, kAlwaysUsable, [](Picker& p) { Self(p); p.PlayedColumn(p.OwnPlace(), Without); }},
    {1055, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Four_Direction(true, ALIVE); }},
    {1056, kOurs, kAlwaysUsable, [](Picker& p) {
        // The actor is entered once by Self, so its row and column are both asked for Without it.
        // The position is set again at the end, after both lines have been added.
        Self(p);
        p.Target_Row(p.OwnPlace(), Without);
        p.Target_Col(p.OwnPlace(), Without);
        p.Position(p.OwnPlace());
    }},
    {1111, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 1); }},
    {1112, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 2); }},
    {1113, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, 3); }},
    {1140, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(BUFF, 1); }},
    {1147, kOurs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(BUFF); }},
    {1148, kOurs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(BUFF, &p.self); }},
    {1150, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DEBUFF, 1); }},
    {1151, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DEBUFF, 2); }},
    {1155, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Four_Direction(true, DEBUFF); }},
    {1156, kOurs, kNeedsTarget, [](Picker& p) {
        // Self is not called here, as the actor should count only if it has a debuff. The row
        // therefore includes it under that condition, and the column leaves it out so that it is
        // not entered twice.
        p.Target_Row(p.OwnPlace(), Including, DEBUFF);
        p.Target_Col(p.OwnPlace(), Without, DEBUFF);
        p.Position(p.OwnPlace());
    }},
    {1157, kOurs, kNeedsTarget, [](Picker& p) { p.Target_All_By_Squad(DEBUFF); }},
    {1160, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DIE, 1, &p.self); }},
    {1161, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DIE, 2); }},
    {1162, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Random(DIE, 3); }},
    {1163, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Random(DIE, 4); }},
    {1165, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Four_Direction(false, DIE); }},
    {1167, kOurs, kNeedsTarget, [](Picker& p) { if (p.squad.SquadDiedCount() > 0) p.Target_All_By_Squad(DIE); }},
    {1169, kOurs, kAlwaysUsable, [](Picker& p) { if (p.squad.SquadDiedCount() > 1) p.Target_All_By_Squad(DIE, &p.self); }},
    {1170, kOurs, kAlwaysUsable, [](Picker& p) { if (p.self.isSummoned && p.self.OwnerSlot()) p.Take(*p.self.OwnerSlot(), MAIN); }},
    {1191, kOurs, kNeedsTarget, LongestCoolTime},
    {1210, kOurs, kAlwaysUsable, SelfAndTheNextBehind},
    {1211, kOurs, kAlwaysUsable, [](Picker& p) {
        Self(p);
        // Looks at two fixed places only and, unlike rule 1210, does not search further when they
        // hold nobody alive. Back_Idx may be negative at the edge of the board, so Shape has to
        // pass over such places.
        p.Shape(std::array{Back_Idx(p.OwnPlace()), Neighbour(p.OwnPlace(), 2, 0)}, OnAll, std::mem_fn(&Slot::IsLivingUnit));
    }},
    {1252, kOurs, kAlwaysUsable, [](Picker& p) { Self(p); p.Targeting_RemainHP(LOW, 2, &p.self); }},
    {1260, kOurs, kAlwaysUsable, Targeting_Random_Bless},
    {1337, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_MAX_HP(); }},
    {1347, kOurs, kNeedsTarget, [](Picker& p) { p.Targeting_Exclude_MAX_HP(); }},
    {1357, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Exclude_Target1_Pattern(); }},
    {1387, kOurs, kNeedsTarget, [](Picker& p) {
        // Takes fallen attackers; in the preview any fallen ally will do.
        p.All(OnTaken, [](const Slot& s) { return s.IsDiedUnit() && IsOfClassOrShown(s, Unit::ClassType::ATTACKER); });
    }},
    {1388, kOurs, kNeedsTarget, [](Picker& p) {
        p.All(OnTaken, [](const Slot& s) {
            // Either class is enough, and in the preview every living ally passes.
            return s.IsLivingUnit() && (IsOfClassOrShown(s, Unit::ClassType::ATTACKER) || IsOfClassOrShown(s, Unit::ClassType::SUPPORTER));
        });
    }},
    {1422, kOurs, kAlwaysUsable, [](Picker& p) { p.Draw(p.Those([](const Slot& s) { return s.IsDiedUnit() && IsWaterOrShown(s); }), 2); }},
    {1427, kOurs, kNeedsTarget, [](Picker& p) { p.All(OnTaken, [](const Slot& s) { return s.IsDiedUnit() && IsWaterOrShown(s); }); }},
    {1495, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Four_Direction(false, ALIVE); }},
    {1505, kOurs, kAlwaysUsable, [](Picker& p) { NeighboursWithoutBurn(p, false); }},
    {1506, kOurs, kAlwaysUsable, [](Picker& p) { NeighboursWithoutBurn(p, true); }},
    {1537, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_Exclude_Target1_Pattern(); }},
    {1607, kOurs, kAlwaysUsable, [](Picker& p) { p.Target_All_By_Squad(ALIVE, &p.self); }},
    {1627, kOurs, kAlwaysUsable, [](Picker& p) {
        // Takes those for whom healing would do nothing: at full health, or unable to recover.
        p.All(OnTaken, [](const Slot& s) { return !s.IsDiedUnit() && (s.HP() >= s.MAX_HP() || TargetingPattern::IsUnrecoverable(s)); });
    }},
    {1637, kOurs, kAlwaysUsable, [](Picker& p) {
        // The counterpart of rule 1627. An ally with 80 of 100 HP is taken here, unless it cannot
        // recover, in which case it belongs to the other rule.
        p.All(OnTaken, [](const Slot& s) { return !s.IsDiedUnit() && s.HP() != s.MAX_HP() && !TargetingPattern::IsUnrecoverable(s); });
    }},
    {1667, kOurs, kAlwaysUsable, [](Picker& p) { p.All(OnTaken, [](const Slot& s) { return !s.IsDiedUnit() && !IsAliveAndImmune(s); }); }},
    {1677, kOurs, kAlwaysUsable, [](Picker& p) { p.All(OnTaken, IsAliveAndImmune); }},
    {1680, kOurs, kAlwaysUsable, [](Picker& p) {
        p.Take(p.self, MAIN);
        // The actor is excluded from the draw because it is already the main target. If no other
        // ally is alive, AnyOf gives null and the actor stays alone.
        if (const Slot* other = Picker::AnyOf(p.Those([&](const Slot& s) { return s.IsLivingUnit() && &s != &p.self; }))) p.Take(*other);
    }},
    {5000, kOurs, kAlwaysUsable, SummonPositions},
    {10013, kOurs, kAlwaysUsable, [](Picker& p) { Self(p); p.Targeting_Eight_Direction(p.OwnPlace()); }},
    {10412, kOurs, kNeedsTarget, [](Picker& p) { p.PlayedShape(xRule); }},
    {11115, kOurs, kAlwaysUsable, [](Picker& p) { p.Targeting_RemainHP(LOW, p.squad.GetAttributeCount()); }},
    {11691, kOurs, kAlwaysUsable, [](Picker& p) { p.Target_All_By_Squad(DIE, &p.self); }},
};
// clang-format on

static_assert(std::ranges::is_sorted(kRules, {}, &TargetRule::id));

}  // namespace own_squad
}  // namespace

// The view points into a constant table, so callers may keep it. Rules have to stay in ascending
// order of id, which the static_assert above enforces when the program is built.
std::span<const TargetRule> OwnSquadTargets() {
    return own_squad::kRules;
}

}  // namespace gh
