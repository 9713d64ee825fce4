/*
 * Answers yes-or-no questions about patterns and skills by looking ids up in fixed sets. The first
 * group judges a single id or entry; the second judges a skill, mostly by its main entry alone,
 * though the IsHavePattern family searches all entries. The last group decides whether a caster
 * currently meets what a skill's main pattern demands, with IsSkillConditionPattern joining the
 * separate conditions. Nothing here changes a slot or a skill. The sets are kept apart on purpose
 * of use, so a new pattern has to be considered for each of them.
 */
#include "battle/buffs/PatternSys.h"
#include "battle/skills/SkillUse.h"

namespace gh {
namespace {

// One pattern, or all whose ids lie from the first to the last. The sets below are the game designers' choice and
// follow no rule.
struct PatternRange {
    // Left implicit so that a set can mix bare ids with pairs. Only an inner pair of braces makes
    // a range: {{A, B}, C} is everything from A to B plus C, while {A, B} on its own is just two
    // single ids.
    PatternRange(int32_t only) : first(only), last(only) {}
    PatternRange(int32_t from, int32_t to) : first(from), last(to) {}
    int32_t first, last;
};

// Both ends of a range count, and an overlap does no harm. Ranges go by numeric id, so a new id
// placed between two ends silently joins each set whose range spans it.
bool IsAmong(int32_t pattern, std::initializer_list<PatternRange> set) {
    return std::ranges::any_of(set,
                               [=](PatternRange range) { return pattern >= range.first && pattern <= range.last; });
}

bool IsMainAmong(const ActiveSkill& skill, std::initializer_list<PatternRange> set) {
    // A skill without entries belongs to no set; the check comes first so that MainSPI is not
    // asked of an empty list.
    return !skill.activeSkillPatternInfo.empty() && IsAmong(skill.MainSPI().pattern, set);
}

// What both the camera and the markers take for a favour.
bool IsSupportPattern(int32_t pattern) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // CheckPositive and CheckRangePattern both start from this set, so an id added here changes
    // both answers. One meant for a single question belongs in that function's own list.
    return IsAmong(pattern, {CURE_STATIC,
                             {CURE_PERCENT, CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET},
                             {CURE_PERCENT_ONLY_ONCE, CURE_PERCENT_AND_BLESSING},
                             {CURE_PERCENT_HP, CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT},
                             CURE_PERCENT_HP_BY_FINAL_DAMAGE,
                             RESURRECT_UNLIMIT,
                             RESURRECT_STATIC,
                             {RESURRECT, RESURRECT_BY_TARGET},
                             {BUFF_APPLY, TARGET_DEBUFF_DURATION_DOWN_AND_ALL_TARGET_BUFF_APPLY},
                             BUFF_APPLY_UNIT_CONNECTION,
                             BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF});
}

}  // namespace

// --- Of a pattern

bool SkillPatternInfo::CheckPositive(int32_t pattern) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // The own list is consulted only when the shared set misses. It also takes in ids that name an
    // attack next to the favour, such as UNSPELL_CONT_DMG_AND_HIT_PERCENT, so a positive answer
    // does not rule out that the pattern hits.
    return IsSupportPattern(pattern) ||
           IsAmong(pattern, {UNSPELL_N_DEBUFF,
                             UNSPELL_ALL_DEBUFF,
                             UNSPELL_ALL_DEBUFF_AND_CURE,
                             UNSPELL_ALL_DEBUFF_AWAKEN,
                             RESURRECT_MUST_APPLY_BUFF,
                             {ACTIVESKILL_COOLTIME_DOWN, ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY},
                             ACTIVESKILL_COOLTIME_INIT,
                             OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK,
                             OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK,
                             UNSPELL_CONT_DMG_AND_HIT_PERCENT,
                             UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP,
                             OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD,
                             PUSH_NORMAL_GAUGE,
                             {SUMMON, SUMMON_TARGET_POSITION}});
}

bool ActiveSkillSys::CheckRangePattern(int32_t pattern) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Critical-hit patterns with a debuff are in this set but not in CheckPositive's list, so the
    // two functions are not interchangeable.
    return IsSupportPattern(pattern) ||
           IsAmong(pattern, {HIT_PERCENT_ATK_CRITICAL_AND_DEBUFF_APPLY_BY_TARGET_ATK,
                             HIT_PERCENT_ATK_CRITICAL_AND_SKILL_COOLTIME_UP_AND_DEBUFF_APPLY_MUST_BY_TARGET_ATK,
                             CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL,
                             CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL});
}

bool ActiveSkillSys::CheckBuffAndDebuffPattern(int32_t pattern, bool withExceptions) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // For these two patterns the caller decides. They are tested first, so withExceptions alone
    // settles the answer and the set below is never consulted for them.
    if (IsAmong(pattern, {HIT_PERCENT_AND_DEBUFF, PUSH_NORMAL_GAUGE_AND_BUFF})) return withExceptions;
    // The buff range here runs up to BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF, while IsSupportPattern
    // ends its range at another id and adds that one singly. An id can therefore be in one set and
    // not in the other.
    return IsAmong(pattern, {{BUFF_APPLY, BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF},
                             {DBUFF_APPLY, DBUFF_APPLY_AND_EXIST_DEBUFF_INNER_DEBUFF},
                             DBUFF_APPLY_AND_UNSPELL_ALL_BUFF,
                             DBUFF_APPLY_AND_GLOBALCOOLTIME_INIT,
                             HIT_PERCENT_ATK_CRITICAL_AND_DEBUFF_APPLY_BY_TARGET_ATK,
                             HIT_PERCENT_ATK_CRITICAL_AND_SKILL_COOLTIME_UP_AND_DEBUFF_APPLY_MUST_BY_TARGET_ATK,
                             HIT_PERCENT_ADD_DAMAGE_BY_TARGET_DEBUFF_RSC_ID_COUNT,
                             HIT_PERCENT_REPEAT_BY_TARGET_DEBUFF_RSC_ID_AND_IGNORE_TARGET_DEFENCE,
                             HIT_PERCENT_MULTI_N_BY_DEBUFF_RSC_ID,
                             HIT_PERCENT_MUST_APPLY_DEBUFF,
                             HP_PERCENT_TARGET_FULL_HP_NOT_TARGET_ENEMY_DEBUFF,
                             RANDOM_BUFF_CHANGE_DEBUFF,
                             RESURRECT_BY_PARTICULAR_DEBUFF,
                             RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF,
                             RESURRECT_MUST_APPLY_BUFF});
}

bool ActiveSkillSys::CheckUnspellBuffAndDebuffPattern(int32_t pattern) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Names the ids that IsHaveDebuffUnspellPattern and IsHaveBuffUnspellPattern list for a main
    // entry, except RANDOM_BUFF_CHANGE_DEBUFF, which is named only in the latter. A new dispelling
    // pattern usually has to go into this set and into one or both of those.
    return IsAmong(pattern, {UNSPELL_N_BUFF,
                             UNSPELL_N_BUFF_WARTER_ATTRIBUTE,
                             UNSPELL_N_DEBUFF,
                             {UNSPELL_ALL_BUFF, UNSPELL_BUFF_BY_DIE},
                             UNSPELL_ALL_DEBUFF,
                             UNSPELL_ALL_DEBUFF_AND_CURE,
                             UNSPELL_N_DEBUFF_AND_BUFF_N_UP,
                             UNSPELL_ALL_DEBUFF_AWAKEN,
                             UNSPELL_N_BUFF_AND_DEBUFF,
                             UNSPELL_N_BUFF_AND_DEBUFF_AND_AVERAGE_REMAIN_HP_RATE,
                             UNSPELL_CONT_DMG_AND_HIT_PERCENT,
                             UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP,
                             BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF,
                             DBUFF_APPLY_AND_UNSPELL_ALL_BUFF});
}

bool ActiveSkillSys::CheckActiveSkillCoolTimeUpPattern(int32_t pattern) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Two single ids, not a range, and the same pair that IsHaveExtendCoolTimePattern tests on a
    // skill's main entry. Keep the two in step.
    return IsAmong(pattern, {ACTIVESKILL_COOLTIME_UP, ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT});
}

bool ActiveSkillSys::CheckPatternType(const Entry& entry, int32_t type) {
    // The type comes from the pattern table rather than from an id set. An id without a row has no
    // type, so the answer is false for whatever type is asked.
    const Pattern* row = PatternSys::GetRSC(entry.pattern);
    return row && row->pattern_type == type;
}

bool ActiveSkillSys::IsAttackPattern(const Entry& entry) {
    // Being an attack is a matter of table data, so a new attacking pattern needs the right type
    // in its row and no change here.
    return CheckPatternType(entry, static_cast<int32_t>(Pattern::PATTERN_TYPE::ATTACK));
}

bool ActiveSkillSys::IsCurePattern(const Entry& entry) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Narrower and wider than IsSupportPattern at once: revivals and plain buffs are left out,
    // while the FULL_HP patterns and the cures up to
    // CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL are named here.
    return IsAmong(entry.pattern,
                   {CURE_STATIC,
                    {CURE_PERCENT, CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET},
                    {CURE_PERCENT_ONLY_ONCE, CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL},
                    {CURE_PERCENT_HP, CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT},
                    CURE_PERCENT_HP_BY_FINAL_DAMAGE,
                    {FULL_HP_BUFF_APPLY_AND_NOT_FULL_HP_HEAL,
                     FULL_HP_BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_AND_NOT_FULL_HP_HEAL_GLOBALCOOLTIME_INIT}});
}

// --- Of a skill

const ActiveSkillPatternInfo* ActiveSkillSys::SearchSPIByPattern(const ActiveSkill& skill, int32_t pattern) {
    // If a pattern occurs twice, the first entry wins. The pointer leads into the skill's own
    // list, so it is good only while the skill lives and that list stays unchanged.
    const auto found = std::ranges::find(skill.activeSkillPatternInfo, pattern, &Entry::pattern);
    return found == skill.activeSkillPatternInfo.end() ? nullptr : &*found;
}

bool ActiveSkillSys::IsHavePattern(const ActiveSkill& skill, int32_t pattern) {
    return SearchSPIByPattern(skill, pattern) != nullptr;
}

bool ActiveSkillSys::IsHaveAnyPattern(const ActiveSkill& skill, Patterns patterns) {
    // Searches all entries, not only the main one, so a pattern in a second or third entry is
    // found too. An empty list of patterns gives false.
    return std::ranges::any_of(patterns, [&](int32_t pattern) { return IsHavePattern(skill, pattern); });
}

bool ActiveSkillSys::IsHaveSummonPattern(const ActiveSkill& skill) {
    return IsHaveAnyPattern(skill, ActivePattern::kSummons);
}

bool ActiveSkillSys::IsHaveResurrectPattern(const ActiveSkill& skill) {
    // A skill whose main entry attacks does not count, even if a later entry revives. The order
    // matters: a revival found first proves that there are entries, which makes MainSPI fair to
    // ask.
    return IsHaveAnyPattern(skill, ActivePattern::kRevivals) && !IsAttackPattern(skill.MainSPI());
}

bool ActiveSkillSys::IsHavePatternMainSPI(const ActiveSkill& skill, int32_t pattern) {
    // The braces hold one id, so this is a set of one; a skill that carries the pattern only in a
    // later entry gives false.
    return IsMainAmong(skill, {pattern});
}

bool ActiveSkillSys::IsHaveCurePattern(const ActiveSkill& skill) {
    // Repeats the emptiness check of IsMainAmong because the cure set lives in IsCurePattern,
    // which judges an entry and not a skill.
    return !skill.activeSkillPatternInfo.empty() && IsCurePattern(skill.MainSPI());
}

bool ActiveSkillSys::IsHaveDeBuffPattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Also takes two BUFF_APPLY patterns with an inner debuff. A debuff that comes only in a later
    // entry is not seen.
    return IsMainAmong(skill, {{DBUFF_APPLY, DBUFF_APPLY_AND_EXIST_DEBUFF_INNER_DEBUFF},
                               DBUFF_APPLY_AND_UNSPELL_ALL_BUFF,
                               DBUFF_APPLY_AND_GLOBALCOOLTIME_INIT,
                               BUFF_APPLY_AND_INNER_DEBUFF_APPLY_SAME_PROB,
                               BUFF_APPLY_AND_INNER_DEBUFF_MUST_APPLY_SAME_PROB,
                               HIT_PERCENT_ATK_CRITICAL_AND_DEBUFF_APPLY_BY_TARGET_ATK,
                               HIT_PERCENT_ATK_CRITICAL_AND_SKILL_COOLTIME_UP_AND_DEBUFF_APPLY_MUST_BY_TARGET_ATK,
                               HIT_PERCENT_MUST_APPLY_DEBUFF});
}

bool ActiveSkillSys::IsHaveDebuffUnspellPattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // All of these are single ids. The UNSPELL_N_BUFF_AND_DEBUFF pair is in the buff set below as
    // well, so one skill can answer yes to both questions.
    return IsMainAmong(skill, {UNSPELL_N_DEBUFF, UNSPELL_ALL_DEBUFF, UNSPELL_ALL_DEBUFF_AND_CURE,
                               UNSPELL_N_DEBUFF_AND_BUFF_N_UP, UNSPELL_ALL_DEBUFF_AWAKEN, UNSPELL_N_BUFF_AND_DEBUFF,
                               UNSPELL_N_BUFF_AND_DEBUFF_AND_AVERAGE_REMAIN_HP_RATE, UNSPELL_CONT_DMG_AND_HIT_PERCENT,
                               UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP, BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF});
}

bool ActiveSkillSys::IsHaveBuffUnspellPattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // UNSPELL_ALL_BUFF to UNSPELL_BUFF_BY_DIE is a range, so the patterns with ids between them
    // count without being named.
    return IsMainAmong(skill, {UNSPELL_N_BUFF,
                               UNSPELL_N_BUFF_WARTER_ATTRIBUTE,
                               {UNSPELL_ALL_BUFF, UNSPELL_BUFF_BY_DIE},
                               UNSPELL_N_BUFF_AND_DEBUFF,
                               UNSPELL_N_BUFF_AND_DEBUFF_AND_AVERAGE_REMAIN_HP_RATE,
                               RANDOM_BUFF_CHANGE_DEBUFF,
                               DBUFF_APPLY_AND_UNSPELL_ALL_BUFF});
}

bool ActiveSkillSys::IsHaveReduceCoolTimePattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // Besides the pure cool-time patterns, this names buff and FULL_HP patterns that shorten cool
    // times on the side, several of which CheckPositive does not name in its own list.
    return IsMainAmong(skill, {{ACTIVESKILL_COOLTIME_DOWN, ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY},
                               ACTIVESKILL_COOLTIME_INIT,
                               ACTIVESKILL_COOLTIME_RATE_DOWN_BY_RANDOM_SKILL,
                               OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK,
                               OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK,
                               OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD,
                               BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME,
                               BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_GLOBALCOOLTIME_INIT,
                               FULL_HP_BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_AND_NOT_FULL_HP_HEAL,
                               FULL_HP_BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_AND_NOT_FULL_HP_HEAL_GLOBALCOOLTIME_INIT});
}

bool ActiveSkillSys::IsHaveExtendCoolTimePattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    return IsMainAmong(skill, {ACTIVESKILL_COOLTIME_UP, ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT});
}

bool ActiveSkillSys::IsHaveHPStaticPattern(const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    return IsMainAmong(skill, {HP_STATIC_X, HP_STATIC_X_AND_UNSPELL_AND_BUFF});
}

// --- What some patterns ask of their caster

bool ActiveSkillSys::IsSkillConditionPattern(Slot* slot, const ActiveSkill* skill) {
    // Without a slot or a skill there is nothing to demand, so the skill is not held back.
    if (!slot || !skill) return true;
    // Each condition holds by itself when the main pattern is not the one it is about. As a skill
    // has one main pattern, at most one of the four really examines the caster.
    return IsRemainHPRateOverCondition(*slot, *skill) && IsReduceOtherActiveSkillCoolTime(*slot, *skill) &&
           IsResurrectOneAndNByParticularDebuff(*slot, *skill) && IsHaveDiversity(*slot, *skill);
}

bool ActiveSkillSys::IsRemainHPRateOverCondition(const Slot& slot, const ActiveSkill& skill) {
    // The demand applies only if the pattern is the main one; HasHPRateAskedBy itself looks
    // through all entries for the number.
    return !IsHavePatternMainSPI(skill, ActivePattern::BUFF_APPLY_HP_RATE_OVER_N) || HasHPRateAskedBy(slot, skill);
}

bool ActiveSkillSys::HasHPRateAskedBy(const Slot& slot, const ActiveSkill& skill) {
    int32_t percent = 0;
    // There is no early exit, so with several such entries the last one sets the percentage. With
    // none it stays 0, which any rate from 0 up satisfies.
    for (const Entry& entry : skill.activeSkillPatternInfo) {
        if (entry.pattern == ActivePattern::BUFF_APPLY_HP_RATE_OVER_N) percent = entry.value_cypher;
    }
    // RemainHPRate is a fraction, hence the factor 100. Meeting the bound is enough: an entry of
    // 50 accepts a rate of 0.5, since 50 <= 50, and refuses 0.25.
    return static_cast<float>(percent) <= slot.RemainHPRate() * 100;
}

bool ActiveSkillSys::IsReduceOtherActiveSkillCoolTime(Slot& slot, const ActiveSkill& skill) {
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;
    // The two patterns are usable only while there is something to shorten, which
    // AreOtherSkillsCooling decides.
    return !IsMainAmong(skill, {OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK,
                                OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK}) ||
           AreOtherSkillsCooling(slot, skill);
}

bool ActiveSkillSys::AreOtherSkillsCooling(Slot& slot, const ActiveSkill& skill) {
    // A slot without a unit has no skills to examine and passes.
    if (!slot.Unit()) return true;
    for (int index = 0; index < slot.SkillCount(); ++index) {
        // Skills are told apart by resource id, not by index, so the skill itself is skipped
        // wherever it stands in the slot.
        const bool isOther = slot.SkillAt(index).active_skill_rsc_id != skill.active_skill_rsc_id;
        // One other skill that is ready spoils the condition. Others with 2 and 1 turns left pass;
        // 2 and 0 fail. A unit with no other skill passes, because the loop then finds nothing to
        // object to.
        if (isOther && slot.GetSkillCooltime(index).RemainCooltime() < 1) return false;
    }
    return true;
}

bool ActiveSkillSys::IsResurrectOneAndNByParticularDebuff(const Slot& slot, const ActiveSkill& skill) {
    // The squad looked at is the caster's own: without a fallen member there is nobody to revive
    // and the skill is refused.
    return !IsHavePatternMainSPI(skill, ActivePattern::RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF) ||
           SquadOf(slot).IsExistDiedSlot();
}

bool ActiveSkillSys::IsHaveDiversity(const Slot& slot, const ActiveSkill& skill) {
    // Here the caster itself must carry the buff; one on an ally does not help.
    return !IsHavePatternMainSPI(skill, ActivePattern::OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD) ||
           slot.buffDish.IsExistBuff_DIVERSITY();
}

}  // namespace gh
