/*
 * Finds the rule for a target id and lets it fill a target set through a picker bound to the
 * acting slot. Choices for an action empty the marker scope first and may note new places; checks
 * run the same rules with the scope blocked. A confused unit's id is replaced before the lookup,
 * though DecideTargetDirectSkillPattern and SetTargetPatternID take the id as given. Between
 * steps, entries can be removed from the set, and the last functions only answer questions about
 * slots.
 */
#include "battle/targeting/TargetingPattern.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/squads/BattleTargetSet.h"
#include "battle/squads/Battlefield.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/TargetGrid.h"
#include "battle/targeting/TargetRule.h"
#include "battle/targeting/TargettingScope.h"
#include "data/schema/SkillRows.h"

namespace gh {
namespace {

// The id that takes the place of a confused unit's own target.
constexpr int32_t kAnybody = 3011;

const TargetRule* FindTargetRule(int32_t targetId) {
    for (const auto rules : {OwnSquadTargets(), OpponentTargets()}) {
        // The binary search needs each table sorted by id; a row out of order could be missed and
        // its id taken for unknown.
        const auto rule = std::ranges::lower_bound(rules, targetId, {}, &TargetRule::id);
        if (rule != rules.end() && rule->id == targetId) return &*rule;
    }
    return nullptr;
}

void RunTargetRule(int32_t targetId, BattleSquadSlot& slot, BattleTargetSet& bts) {
    const TargetRule* rule = FindTargetRule(targetId);
    // A rule without a pick expects its targets from the caller, so running it raises just like an
    // unknown id.
    if (!rule || !rule->pick) throw ArgumentError(Format("There is no targeting pattern {0}", targetId));
    // An ALL_SQUAD rule also starts with the opponents; its pick can reach another squad through
    // Among.
    const bool isOwn = rule->side == TargetingPattern::TARGET_SQUAD::OUR_SQUAD;
    TargetPicker picker(slot, isOwn ? *slot.GetBattleSquad() : *slot.GetOpponentBattleSquad(), bts);
    rule->pick(picker);
}

int32_t TargetUnlessConfused(const BattleSquadSlot& slot, const ActiveSkillPatternInfo& pattern) {
    return slot.buffDish.IsExistBuff_CONFUSION() ? kAnybody : pattern.target;
}

void BeginChoice(BattleTargetSet& bts) {
    bts.Clear();
    // This lifts a block as well, so places can be noted from here on.
    Battlefield::Running().targetScope.Clear();
}

bool LivesWith(const BattleSquadSlot& slot, int32_t pattern) {
    return slot.IsExistLivingUnit() && slot.buffDish.IsExistBuffPattern(pattern);
}

}  // namespace

TargetingPattern::TARGET_SQUAD TargetingPattern::GetTargetSquadType(int32_t targetId) {
    const TargetRule* rule = FindTargetRule(targetId);
    if (!rule) throw ArgumentError(Format("There is no targeting pattern {0}", targetId));
    return rule->side;
}

bool TargetingPattern::CheckTrargetPatternList(int32_t targetId) {
    const TargetRule* rule = FindTargetRule(targetId);
    // An unknown id answers false here, where GetTargetSquadType raises.
    return rule && rule->needsTarget;
}

int32_t TargetingPattern::GetTargetRSCID(int32_t targetId, int32_t count, int32_t applyTiming, bool changeTarget) {
    constexpr auto kAfterEither = static_cast<int32_t>(AwakenedSkillSys::ApplyTiming::ATTACK_AFTER_AND_DEFENCE_AFTER);
    // Tested first, so a changed target overrides even the id that depends on the count.
    if (changeTarget && applyTiming == kAfterEither) return TARGET_RECENTLY_ATTACKER;
    if (targetId != TARGET_DIDED_OUR_SQUAD_RANDOM_N) return targetId;
    // A table, because the ids are not consecutive: the fifth is 1167, not 1164. A count of 3
    // gives 1162; 0 or 6 falls back to 1160.
    constexpr int32_t kByCount[] = {TARGET_DIDED_OUR_SQUAD_RANDOM_1, TARGET_DIDED_OUR_SQUAD_RANDOM_2,
                                    TARGET_DIDED_OUR_SQUAD_RANDOM_3, TARGET_DIDED_OUR_SQUAD_RANDOM_4,
                                    TARGET_DIDED_OUR_SQUAD_RANDOM_5};
    return kByCount[count >= 1 && count <= 5 ? count - 1 : 0];
}

// --- For an action

void TargetingPattern::DecideTargetOfSkillPattern(BattleSquadSlot& slot, BattleTargetSet& bts, const ActiveSkill& skill,
                                                  const ActiveSkillPatternInfo& pattern, bool bClearPrevTarget) {
    const int32_t targetId = TargetUnlessConfused(slot, pattern);
    // Only the rule that was meant reads the previous targets; a confused pick must not be added to them.
    if (bClearPrevTarget || targetId != pattern.target) bts.Clear();
    Battlefield::Running().targetScope.Clear();
    // Set before the rule runs, since the picker's HasScopeEffect reads it to decide on a
    // position.
    bts.tSkill = &skill;
    RunTargetRule(targetId, slot, bts);
}

void TargetingPattern::DecideTargetDirectSkillPattern(BattleSquadSlot& slot, BattleTargetSet& bts,
                                                      const ActiveSkill& skill, const ActiveSkillPatternInfo& pattern) {
    BeginChoice(bts);
    bts.tSkill = &skill;
    RunTargetRule(pattern.target, slot, bts);
}

void TargetingPattern::DecideTargetDirect(BattleSquadSlot& target, BattleTargetSet& bts) {
    target.IsPossibleOnTarget() ? DecideTargetDirectAwakenedActiveSkill(target, bts) : BeginChoice(bts);
}

void TargetingPattern::DecideTargetDirectAwakenedActiveSkill(BattleSquadSlot& target, BattleTargetSet& bts) {
    BeginChoice(bts);
    bts.AddTarget(target.unit_id, target.rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);
    // The entry is added without the picker, whose Add would have counted it, so the count is set
    // by hand.
    bts.targetCount = 1;
}

void TargetingPattern::DecideTargetList(std::span<BattleSquadSlot* const> slots, BattleTargetSet& bts) {
    BeginChoice(bts);
    for (BattleSquadSlot* slot : slots) {
        bts.AddTarget(slot->unit_id, slot->rsc_id, BattleTargetSquad::TARGET_TYPE::SUB);
        Battlefield::Running().targetScope.AddTargetScope(*slot);
        ++bts.targetCount;
    }
}

// --- Without markers and positions

void TargetingPattern::DecideTargetOfSkillPatternUseCheck(BattleSquadSlot& slot, BattleTargetSet& bts,
                                                          const ActiveSkill&, const ActiveSkillPatternInfo& pattern) {
    SetTargetPatternID(slot, bts, TargetUnlessConfused(slot, pattern));
}

void TargetingPattern::SetTargetPatternID(BattleSquadSlot& slot, BattleTargetSet& bts, int32_t targetId) {
    // The destructor lifts the block even when the rule raises, so later actions can note places
    // again. While it holds, Mark adds nothing and ClearMarkers leaves the running action's
    // markers alone.
    struct Block {
        TargettingScope& markers = Battlefield::Running().targetScope;
        Block() { markers.BlockOn(); }
        ~Block() { markers.BlockOff(); }
    } block;
    bts.TargetSetInit();
    RunTargetRule(targetId, slot, bts);
}

// --- Between the steps of an action

void TargetingPattern::SiftNonHitedTargets(BattleTargetSet& bts) {
    bts.targetDic.erase_if([](const BattleTargetSquad& target) { return !target.isHited; });
}

void TargetingPattern::RemoveBuffReviveTargets(BattleTargetSet& bts, std::span<BattleSquadSlot* const> slots) {
    bts.targetDic.erase_if(
        [slots](const BattleTargetSquad& target) { return std::ranges::count(slots, target.GetBSS()) > 0; });
}

// --- Questions

BattleSquadSlot* TargetingPattern::Targeting_UpDown(BattleSquadSlot& slot, const BattleTargetSet& bts) {
    const BattleSquad& opponents = *slot.GetOpponentBattleSquad();
    // Without a main target, -1 passes through Up_Idx and Down_Idx as -1 and both places are
    // skipped. A main target at 4 tries 3, then 5; at 3 there is no place above, so only 4 is
    // tried.
    const int main = bts.mainFirstTarget() ? opponents.IndexOfMain(bts.mainFirstTarget()->unit_id) : -1;
    for (const int place : {TargetGrid::Up_Idx(main), TargetGrid::Down_Idx(main)}) {
        if (place >= 0 && opponents.squad[place]->IsPossibleOnTarget()) return opponents.squad[place];
    }
    return nullptr;
}

bool TargetingPattern::IsUnrecoverable(const BattleSquadSlot& slot) {
    return LivesWith(slot, SkillPatternInfo::CURE_ZERO) || LivesWith(slot, SkillPatternInfo::CURE_ZERO_AND_HALF_DAMAGE);
}

bool TargetingPattern::IsImmune(const BattleSquadSlot& slot) {
    return LivesWith(slot, SkillPatternInfo::WHOLE_IMMUNE);
}

bool TargetingPattern::IsImmuneDisturbance(const BattleSquadSlot& slot) {
    return LivesWith(slot, SkillPatternInfo::BUFF_IMMUNE);
}

}  // namespace gh
