#include "battle/buffs/PatternSys.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/SkillUse.h"

namespace gh {
namespace {

// One pattern id, or all from the first to the last. The sets below are the game designers' choice and follow no rule.
struct PatternRange {
    PatternRange(int32_t only) : first(only), last(only) {}
    PatternRange(int32_t from, int32_t to) : first(from), last(to) {}
    int32_t first, last;
};

bool IsAmong(int32_t pattern, std::initializer_list<PatternRange> set) {
    return std::ranges::any_of(set,
                               [=](PatternRange range) { return pattern >= range.first && pattern <= range.last; });
}

bool IsMainAmong(const ActiveSkill& skill, std::initializer_list<PatternRange> set) {
    return !skill.activeSkillPatternInfo.empty() && IsAmong(skill.MainSPI().pattern, set);
}

// clang-format off
// What both the camera and the markers take for a favour.
bool IsSupportPattern(int32_t pattern) {
    return IsAmong(pattern, {200200, {201100, 201107}, {201198, 201201}, {203100, 203105}, 216100, 603100, 603101,
        {603103, 603106}, {9800000, 9800018}, 9800021, 9800022});
}

}  // namespace

// --- Of a pattern

bool SkillPatternInfo::CheckPositive(int32_t pattern) {
    return IsSupportPattern(pattern) || IsAmong(pattern, {397000, 399000, 399001, 399004, 603107, {2218200, 2218202},
        2218205, 2218401, 2218402, 2398000, 2398001, 3898002, 8180000, {9700000, 9700002}});
}

bool ActiveSkillSys::CheckRangePattern(int32_t pattern) {
    return IsSupportPattern(pattern) || IsAmong(pattern, {101215, 101216, 201202, 201203});
}

bool ActiveSkillSys::CheckBuffAndDebuffPattern(int32_t pattern, bool withExceptions) {
    if (IsAmong(pattern, {101186, 8180001})) return withExceptions;
    return IsAmong(pattern, {{9800000, 9800022}, {9900000, 9900017}, 9900019, 9900020, 101215, 101216, 101219, 101220,
        101222, 101223, 403505, 503701, 603104, 603105, 603107});
}

bool ActiveSkillSys::CheckUnspellBuffAndDebuffPattern(int32_t pattern) {
    return IsAmong(pattern, {396000, 396001, 397000, {398000, 398004}, 399000, 399001, 399003, 399004, 399100, 399101,
        2398000, 2398001, 9800022, 9900019});
}

bool ActiveSkillSys::CheckActiveSkillCoolTimeUpPattern(int32_t pattern) {
    return IsAmong(pattern, {2118200, 2118201});
}

bool ActiveSkillSys::CheckPatternType(const Entry& entry, int32_t type) {
    const Pattern* row = PatternSys::GetRSC(entry.pattern);
    return row && row->pattern_type == type;
}

bool ActiveSkillSys::IsAttackPattern(const Entry& entry) {
    return CheckPatternType(entry, static_cast<int32_t>(Pattern::PATTERN_TYPE::ATTACK));
}

bool ActiveSkillSys::IsCurePattern(const Entry& entry) {
    return IsAmong(entry.pattern,
                   {200200, {201100, 201107}, {201198, 201203}, {203100, 203105}, 216100, {9800013, 9800016}});
}

// --- Of a skill

const ActiveSkillPatternInfo* ActiveSkillSys::SearchSPIByPattern(const ActiveSkill& skill, int32_t pattern) {
    const auto found = std::ranges::find(skill.activeSkillPatternInfo, pattern, &Entry::pattern);
    return found == skill.activeSkillPatternInfo.end() ? nullptr : &*found;
}

bool ActiveSkillSys::IsHavePattern(const ActiveSkill& skill, int32_t pattern) {
    return SearchSPIByPattern(skill, pattern) != nullptr;
}

bool ActiveSkillSys::IsHaveResurrectPattern(const ActiveSkill& skill) {
    const auto revives = [](const Entry& entry) { return IsAmong(entry.pattern, {603100, 603101, {603103, 603107}}); };
    return std::ranges::any_of(skill.activeSkillPatternInfo, revives) && !IsAttackPattern(skill.MainSPI());
}

bool ActiveSkillSys::IsHavePatternMainSPI(const ActiveSkill& skill, int32_t pattern) {
    return IsMainAmong(skill, {pattern});
}

bool ActiveSkillSys::IsHaveCurePattern(const ActiveSkill& skill) {
    return !skill.activeSkillPatternInfo.empty() && IsCurePattern(skill.MainSPI());
}

bool ActiveSkillSys::IsHaveDeBuffPattern(const ActiveSkill& skill) {
    return IsMainAmong(skill, {{9900000, 9900017}, 9900019, 9900020, 9800019, 9800020, 101215, 101216, 101223});
}

bool ActiveSkillSys::IsHaveDebuffUnspellPattern(const ActiveSkill& skill) {
    return IsMainAmong(skill, {397000, 399000, 399001, 399003, 399004, 399100, 399101, 2398000, 2398001, 9800022});
}

bool ActiveSkillSys::IsHaveBuffUnspellPattern(const ActiveSkill& skill) {
    return IsMainAmong(skill, {396000, 396001, {398000, 398004}, 399100, 399101, 503701, 9900019});
}

bool ActiveSkillSys::IsHaveReduceCoolTimePattern(const ActiveSkill& skill) {
    return IsMainAmong(
        skill, {{2218200, 2218202}, 2218205, 2218207, 2218401, 2218402, 3898002, 9800011, 9800012, 9800015, 9800016});
}

bool ActiveSkillSys::IsHaveExtendCoolTimePattern(const ActiveSkill& skill) {
    return IsMainAmong(skill, {2118200, 2118201});
}

bool ActiveSkillSys::IsHaveHPStaticPattern(const ActiveSkill& skill) {
    return IsMainAmong(skill, {503600, 503601});
}

// clang-format on

// --- What some patterns ask of their caster

bool ActiveSkillSys::IsSkillConditionPattern(Slot* slot, const ActiveSkill* skill) {
    if (!slot || !skill) return true;
    return IsRemainHPRateOverCondition(*slot, *skill) && IsReduceOtherActiveSkillCoolTime(*slot, *skill) &&
           IsResurrectOneAndNByParticularDebuff(*slot, *skill) && IsHaveDiversity(*slot, *skill);
}

bool ActiveSkillSys::IsRemainHPRateOverCondition(const Slot& slot, const ActiveSkill& skill) {
    return !IsHavePatternMainSPI(skill, ActivePattern::BUFF_APPLY_HP_RATE_OVER_N) || HasHPRateAskedBy(slot, skill);
}

bool ActiveSkillSys::HasHPRateAskedBy(const Slot& slot, const ActiveSkill& skill) {
    int32_t percent = 0;
    for (const Entry& entry : skill.activeSkillPatternInfo) {
        if (entry.pattern == ActivePattern::BUFF_APPLY_HP_RATE_OVER_N) percent = entry.value_cypher;
    }
    return static_cast<float>(percent) <= slot.RemainHPRate() * 100;
}

bool ActiveSkillSys::IsReduceOtherActiveSkillCoolTime(Slot& slot, const ActiveSkill& skill) {
    if (!IsMainAmong(skill, {2218401, 2218402}) || !slot.Unit()) return true;
    for (int index = 0; index < slot.SkillCount(); ++index) {
        const bool isOther = slot.SkillAt(index).active_skill_rsc_id != skill.active_skill_rsc_id;
        if (isOther && slot.GetSkillCooltime(index).RemainCooltime() < 1) return false;
    }
    return true;
}

bool ActiveSkillSys::IsResurrectOneAndNByParticularDebuff(const Slot& slot, const ActiveSkill& skill) {
    return !IsHavePatternMainSPI(skill, ActivePattern::RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF) ||
           SquadOf(slot).IsExistDiedSlot();
}

bool ActiveSkillSys::IsHaveDiversity(const Slot& slot, const ActiveSkill& skill) {
    return !IsHavePatternMainSPI(skill, ActivePattern::OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD) ||
           slot.buffDish.IsExistBuff_DIVERSITY();
}

}  // namespace gh
