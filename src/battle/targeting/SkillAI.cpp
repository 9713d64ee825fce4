#include "battle/targeting/SkillAI.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleATB.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillExamination.h"
#include "battle/targeting/SkillTrial.h"
#include "engine/base/Random.h"

namespace gh {
namespace ai {
namespace {

using Candidates = BattleSquad::Candidates;
using Choice = std::optional<SkillAIInfo>;
using Use = SkillAI::Use;

constexpr bool kReady = false;  // As the collectors' cooltime_flowing.

// The kinds of help, the most urgent first.
constexpr bool (*kHelpFamilies[])(const ActiveSkill&) = {
    ActiveSkillSys::IsHaveResurrectPattern,
    ActiveSkillSys::IsHaveCurePattern,
    ActiveSkillSys::IsHaveDebuffUnspellPattern,
    ActiveSkillSys::IsHaveBuffUnspellPattern,
};

Candidates Those(const Candidates& list, auto&& fits) {
    Candidates those;
    std::ranges::copy_if(list, std::back_inserter(those), fits);
    return those;
}

// --- Picking one of several

struct Ranked {
    SkillAIInfo candidate;
    float key = 0;
};
using Ranking = FixedList<Ranked, BattleSquad::kMostSkills>;

// The smallest key first; equals keep their order. Each key is read once, since reading a stat may roll.
Ranking Rank(const Candidates& list, auto&& keyOf) {
    Ranking ranking;
    for (const SkillAIInfo& candidate : list) {
        Ranked* added = &ranking.push_back({candidate, keyOf(candidate)});
        std::rotate(std::ranges::upper_bound(ranking.begin(), added, added->key, {}, &Ranked::key), added, added + 1);
    }
    return ranking;
}

// Any of those whose keys reach up to that one.
SkillAIInfo AnyUpTo(const Ranking& ranking, float key) {
    const auto ties = std::ranges::count_if(ranking, [=](const Ranked& ranked) { return ranked.key <= key; });
    return ranking[Random::Int(0, static_cast<int>(ties))].candidate;
}

float SpeedOf(const SkillAIInfo& candidate) {
    return static_cast<float>(candidate.slot->Unit()->ability.fEnvAbility.ATB_SPEED());
}

SkillAIInfo SortingHighLevel(const Candidates& list) {
    constexpr float kLevelOfEquals = 30;
    const Ranking ranking =
        Rank(list, [](const SkillAIInfo& one) { return -static_cast<float>(one.slot->Unit()->lv); });
    return AnyUpTo(ranking, std::max(ranking[0].key, -kLevelOfEquals));
}

SkillAIInfo SortingHighSpeed(const Candidates& list) {
    const Ranking ranking = Rank(list, [](const SkillAIInfo& one) { return -SpeedOf(one); });
    return AnyUpTo(ranking, ranking[0].key);
}

SkillAIInfo AnyOf(const Candidates& list) {
    return list[Random::Int(0, static_cast<int>(list.size()))];
}

// An enemy's row may say that a skill goes before all others.
Choice CheckPrioritySkill(const Candidates& list) {
    for (const SkillAIInfo& one : list) {
        if (!one.slot->IsHeroSide() && one.slot->GetSkillCooltime(one.skill_index).IsPrioritySkill()) return one;
    }
    return {};
}

Choice OnlyOr(const Candidates& list, auto&& pick) {
    if (list.empty()) return {};
    return list.size() == 1 ? list[0] : pick(list);
}

Choice PriorityOr(const Candidates& list, SkillAIInfo (*pick)(const Candidates&)) {
    const Choice first = CheckPrioritySkill(list);
    return first ? first : OnlyOr(list, pick);
}

// --- One choice of a squad

struct Chooser {
    const BattleSquad& squad;
    const BattleSquad& opponents;

    Use UseOf(const SkillAIInfo& one) const {
        return SkillAI::CheckUseableSkill(*one.slot, squad, opponents, one.Skill());
    }

    // The ready skills of the first family that has any work to do.
    Candidates PrioritySkill(bool rolls) const {
        Candidates list;
        if (squad.IsExistDiedSlot()) squad.PutUsableResurrectSkill(list, kReady, rolls);
        if (list.empty()) squad.PutUsableSummonSkill(list, kReady);
        if (list.empty() && squad.IsExist50PercentDamagedSlot()) squad.PutUsableCureSkill(list, kReady);
        if (list.empty() && squad.IsExistDebuff()) squad.PutUsableDebuffUnspellSkill(list, kReady, rolls);
        if (list.empty() && opponents.IsExistBuff()) squad.PutUsablebuffUnspellSkill(list, kReady, rolls);
        if (list.empty()) squad.PutUsableReduceCooltimeSkill(list, kReady, rolls);
        if (list.empty()) squad.PutUsableExtendCooltimeSkill(list, kReady, rolls);
        return list;
    }

    // A later wave may open with any skill, but rather with one that is of use.
    Candidates ETCSkill(bool bFirstChoice, bool bBattleStart) const {
        Candidates list;
        squad.PutUsableETCSkill(list, kReady, bFirstChoice, bBattleStart);
        if (!bFirstChoice || bBattleStart) return list;
        const Candidates useful = Those(list, [&](const SkillAIInfo& one) {
            return ActiveSkillSys::IsHavePattern(one.Skill(), ActivePattern::SUMMON) ||
                   ActiveSkillSys::IsHavePattern(one.Skill(), ActivePattern::SUMMON_SPECIFIC) ||
                   UseOf(one) != Use::UNUSABLE;
        });
        return useful.empty() ? list : useful;
    }

    // By the time until each is ready.
    static Ranking SortingBestRapidlySkillcooltime(const Candidates& list) {
        return Rank(list, [](const SkillAIInfo& one) {
            const int64_t turns = one.slot->GetSkillCooltime(one.skill_index).RemainCooltime();
            const int64_t toGather = BattleATB::ACTION_SPEED_MAX * turns - one.slot->ADDED_ACTION_SPEED();
            return static_cast<float>(toGather) / SpeedOf(one);
        });
    }

    // Among skills that will be ready at the same moment.
    Choice FinalSorting(std::span<const Ranked> group) const {
        Candidates wanted, usable;
        for (const Ranked& ranked : group) {
            const Use use = UseOf(ranked.candidate);
            if (use != Use::UNUSABLE) (use == Use::WANTED ? wanted : usable).push_back(ranked.candidate);
        }
        if (wanted.size() == 1) return wanted[0];
        for (const auto isOfFamily : kHelpFamilies) {
            const Candidates family = Those(wanted, [=](const SkillAIInfo& one) { return isOfFamily(one.Skill()); });
            if (!family.empty()) return OnlyOr(family, SortingHighLevel);
        }
        return OnlyOr(usable, SortingHighLevel);
    }

    Choice SoonestReady() const {
        Candidates cooling;
        squad.MakeSortedSkillListByRemainedSkillcooltime(cooling);
        const Ranking ranking = SortingBestRapidlySkillcooltime(cooling);
        if (ranking.size() == 1) return ranking[0].candidate;
        for (const Ranked* first = ranking.begin(); first != ranking.end();) {
            const Ranked* later =
                std::find_if(first + 1, ranking.end(), [=](const Ranked& next) { return next.key != first->key; });
            if (const Choice choice = FinalSorting({first, later})) return choice;
            first = later;
        }
        return {};
    }
};

// --- Whether a skill is of use

Use RollFor(int32_t helped, const SkillTrial& trial) {
    return helped > 0 && SkillAI::CheckUseActiveSkill(helped, trial.Counted()) ? Use::WANTED : Use::UNUSABLE;
}

Use UseOfRevival(const SkillTrial& trial) {
    const auto isMarked = [&](const BattleSquadSlot* target) {
        return target->IsExistLivingUnit() && target->buffDish.GetCountBuffByBuff_RSC_id(trial.skill.buff1_rsc_id) > 0;
    };
    if (ActiveSkillSys::IsHavePattern(trial.skill, ActivePattern::RESURRECT_BY_PARTICULAR_DEBUFF) &&
        std::ranges::none_of(trial.Targets(), isMarked))
        return Use::UNUSABLE;
    return RollFor(trial.Found(), trial);
}

Use UseOfCure(const SkillTrial& trial) {
    return RollFor(static_cast<int32_t>(std::ranges::count_if(trial.Targets(), &BattleSquadSlot::IsAtHalfHP)), trial);
}

Use UseOfRemoval(const SkillTrial& trial) {
    return RollFor(trial.Found(), trial);
}

Use UseOfOther(const SkillTrial& trial) {
    return trial.Found() > 0 ? Use::USABLE : Use::UNUSABLE;
}

}  // namespace
}  // namespace ai

const ActiveSkill& SkillAIInfo::Skill() const {
    return slot->SkillAt(skill_index);
}

std::optional<SkillAIInfo> SkillAI::Choose(BattleSquad& squad, BattleSquad& opponentSquad, bool bFirstChoice,
                                           bool bBattleStart) {
    if (squad.SquadCountSkillReservable() < 1) return {};
    const ai::Chooser chooser{squad, opponentSquad};

    ai::Candidates ready;
    if (!bFirstChoice) ready = chooser.PrioritySkill(true);
    if (ready.empty()) ready = chooser.ETCSkill(bFirstChoice, bBattleStart);
    if (!ready.empty()) return ai::PriorityOr(ready, bFirstChoice ? ai::SortingHighSpeed : ai::SortingHighLevel);

    // Help that has lost its roll is still better than waiting.
    if (!bFirstChoice) ready = chooser.PrioritySkill(false);
    return ready.empty() ? chooser.SoonestReady() : ai::SortingHighLevel(ready);
}

std::optional<SkillAIInfo> SkillAI::ChooseFirstSkillByAwakendSkill(BattleSquadSlot& slot) {
    if (!slot.IsExistLivingUnit() || slot.buffDish.IsActiveSkillSealed() || slot.IsFriendAndDisableSkillAI() ||
        slot.IsChangeSlotAndDisableSkillAI())
        return {};
    ai::Candidates ready;
    for (int index = 0; index < slot.SkillCount(); ++index) {
        if (!slot.GetSkillCooltime(index).IsFlowing() && !CheckFilterFirstSkill(slot.SkillAt(index)))
            ready.push_back({&slot, index});
    }
    return ai::PriorityOr(ready, ai::AnyOf);
}

SkillAI::Use SkillAI::CheckUseableSkill(BattleSquadSlot& slot, const BattleSquad& squad,
                                        const BattleSquad& opponentSquad, const ActiveSkill& skill) {
    const auto best = SkillExamination::CalEnhancedActiveSkill(slot, skill, true);
    const auto judge = [&](bool isCalledFor, Use (*useOf)(const SkillTrial&)) {
        return isCalledFor ? useOf(SkillTrial(slot, *best)) : Use::UNUSABLE;
    };
    if (ActiveSkillSys::IsHaveResurrectPattern(*best)) return judge(squad.IsExistDiedSlot(), ai::UseOfRevival);
    if (ActiveSkillSys::IsHaveCurePattern(*best)) return judge(squad.IsExist50PercentDamagedSlot(), ai::UseOfCure);
    if (ActiveSkillSys::IsHaveDebuffUnspellPattern(*best)) return judge(squad.IsExistDebuff(), ai::UseOfRemoval);
    if (ActiveSkillSys::IsHaveBuffUnspellPattern(*best)) return judge(opponentSquad.IsExistBuff(), ai::UseOfRemoval);
    return judge(ActiveSkillSys::IsSkillConditionPattern(&slot, best.get()), ai::UseOfOther);
}

bool SkillAI::CheckUseActiveSkill(int32_t value1, int32_t value2) {
    return Random::Int(0, 100) < CalProbabilityValue(value1, value2);
}

int32_t SkillAI::CalProbabilityValue(int32_t value1, int32_t value2) {
    constexpr float resurrectValue1 = 0.49f, resurrectValue2 = 4;
    if (value2 == 0) return value1 > 0 ? 100 : 0;
    const float share = static_cast<float>(value1) / static_cast<float>(value2);
    return static_cast<int32_t>(std::pow(share + resurrectValue1, resurrectValue2) * 100);
}

bool SkillAI::CheckFilterFirstSkill(const ActiveSkill& skill) {
    return ActiveSkillSys::IsHaveResurrectPattern(skill) || ActiveSkillSys::IsHaveCurePattern(skill) ||
           ActiveSkillSys::IsHaveReduceCoolTimePattern(skill);
}

bool SkillAI::CheckFilterPrioritySkill(const ActiveSkill& skill) {
    return std::ranges::any_of(ai::kHelpFamilies, [&](const auto isOfFamily) { return isOfFamily(skill); }) ||
           ActiveSkillSys::IsHaveReduceCoolTimePattern(skill) || ActiveSkillSys::IsHaveExtendCoolTimePattern(skill);
}

}  // namespace gh
