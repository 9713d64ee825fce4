/*
 * Answers what fits together when skills, buffs and awakened skills are made up from ids: whom a
 * step or target aims at, which values suit a pattern or condition, and at which timing a reaction
 * makes sense. Steps and targets are both described by an Aim, so they can be matched by comparing
 * the two. Lists that are computed are built on the first call and then shared by reference. Some
 * answers read a pattern's row, so that row must exist first; CompletePatternTable adds those for
 * lasting patterns and reactions.
 */
#include "Lore.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/skills/PatternHandlers.h"
#include "battle/targeting/TargetRule.h"
#include "data/schema/GhRSC.h"
#include "support/HeroBuilder.h"

namespace gh::Lore {
namespace {

using Type = Pattern::PATTERN_TYPE;
using Ids = std::initializer_list<int32_t>;

// Each pair is the lowest and the highest value. A share of attack may exceed the whole, up to
// 150.
constexpr Range kPercent{10, 50}, kChance{30, 100}, kFew{1, 3}, kShareOfAttack{30, 150}, kPoints{50, 400};

// The list's type follows from the first argument alone, so constants in braces needn't be deduced
// and are converted to the type of value.
bool IsAmong(auto value, std::initializer_list<decltype(value)> values) {
    return std::ranges::count(values, value) > 0;
}

}  // namespace

// Rows that exist keep their type, so calling this again adds nothing.
void CompletePatternTable() {
    constexpr int32_t kSomeIcon = 1;
    // The type counts just for a row that has to be created; one from the sample data is handed
    // back as it is.
    const auto provide = [](int32_t id, Pattern::PATTERN_TYPE type) -> Pattern& {
        Pattern* row = Game::RSC().pattern->dic.Find(id);
        return row ? *row : Build::PatternRow(id, type, Pattern::PURPOSE_TYPE::CONTROL);
    };
    for (const Lasting& lasting : LastingPatterns()) {
        Pattern& row = provide(lasting.pattern, lasting.type);
        // Applies to sample rows as well: a lasting pattern whose effect is 0 gets an icon.
        if (row.pattern_effect_id == 0) row.pattern_effect_id = kSomeIcon;
    }
    // Must come after the lasting patterns, since some ids are in both lists. FINAL_DAMAGED_UP,
    // for example, is WEAKEN there; were this loop first, a missing row would be created as BOOST
    // and stay so.
    for (const Reaction& reaction : Reactions()) provide(reaction.pattern, Pattern::PATTERN_TYPE::BOOST);
}

// clang-format off

// --- Steps of skills

const std::vector<int32_t>& ActivePatterns() {
    // Taken from the handlers' own rows, so a pattern that gains a handler turns up here by
    // itself.
    static const auto patterns = [] {
        std::vector<int32_t> all;
        for (const PatternHandlers::Rows family : PatternHandlers::Families()) {
            for (const PatternHandlers::Row& row : family) all.push_back(row.pattern);
        }
        return all;
    }();
    return patterns;
}

// The first rule that matches decides, from single exceptions through the row's type to the
// question of help or harm. What no rule claims is aimed at opponents.
Aim AimOfPattern(int32_t pattern) {
    using namespace ActivePattern;
    if (pattern == SUMMON) return Aim::FreePlaces;
    // These stand before the rules below so that neither a revival type nor CheckPositive can send
    // them to the hero's own side.
    if (IsAmong(pattern, {SUMMON_SPECIFIC, RESURRECT_BY_PARTICULAR_DEBUFF, RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF,
        OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK, UNSPELL_CONT_DMG_AND_HIT_PERCENT,
        OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK, UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP}))
        return Aim::Opponents;
    // The type is read straight from the row, so the pattern must have one by now.
    if (PatternSys::GetRSC(pattern)->PatternType() == Type::REVIVAL) return Aim::Fallen;

    // The listed steps count as help whatever CheckPositive says of them.
    const bool helps = SkillPatternInfo::CheckPositive(pattern) || IsAmong(pattern, {
        CURE_PERCENT_ACTIVESKILL_COOLTIME_DOWN_BY_CRITICAL, CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL,
        UNSPELL_N_DEBUFF_AND_BUFF_N_UP, DEBUFF_DURATION_DOWN_AND_BUFF_DURATION_UP, HP_PERCENT_TARGET_COUNT,
        HP_STATIC_X_AND_UNSPELL_AND_BUFF, UNSPELL_DIE_AFTER_BLESSING_AND_CURE, BUFF_DURATION_UP, DEBUFF_DURATION_DOWN,
        DEBUFF_GROGGY_DURATION_DOWN, DEBUFF_CONT_DMG_DURATION_DOWN, PUSH_NORMAL_GAUGE_AND_BUFF, GLOBAL_COOLTIME_INIT,
        COOLTIME_CHECK_IMMEDIATELY_ACTIVESKILL_MAKE});
    // Goes by the numbers of the constants, both ends included; a new pattern numbered in between
    // counts as help too.
    const bool hastens = pattern >= ACTIVESKILL_COOLTIME_DOWN && pattern <= ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL_FOR_REBIRTH;
    return helps || hastens ? Aim::Allies : Aim::Opponents;
}

// Picks the range by the first match: named patterns, then cures, then the type in the pattern's
// row. Moving a later rule up would change the values of patterns that fit both.
Range ValuesOf(int32_t pattern) {
    using namespace ActivePattern;
    // Fixed amounts of 50 to 400 points. CURE_STATIC must be caught here, before the question
    // about cures can give it a share of attack.
    if (IsAmong(pattern, {HIT_STATIC, CURE_STATIC, HP_STATIC_X, HP_STATIC_X_AND_UNSPELL_AND_BUFF, RESURRECT_STATIC}))
        return kPoints;
    // Includes two stretches of constants by number, so the order in which they are declared
    // matters.
    if (IsAmong(pattern, {UNSPELL_ALL_DEBUFF_AND_CURE, UNSPELL_DIE_AFTER_BLESSING_AND_CURE, DBUFF_APPLY_CURE,
        UNSPELL_CONT_DMG_AND_HIT_PERCENT, UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP, BUFF_APPLY_REBIRTH}) ||
        (pattern >= HIT_PERCENT_HP && pattern <= HIT_PERCENT_HP_FINAL_ATTACK_BY_TARGET_HP) ||
        (pattern >= CURE_PERCENT_HP && pattern <= CURE_PERCENT_HP_BY_FINAL_DAMAGE))
        return kPercent;
    if (IsAmong(pattern, {BUFF_APPLY_ATTACKER_HP_UNDER_N, BUFF_APPLY_HP_RATE_OVER_N, DBUFF_APPLY_ATTACKER_HP_UNDER_N,
        PROB_BUFF_COPY_N_TARGET_COOL_TIME_UP, PROB_BUFF_COPY_AND_REMOVE_N_TARGET_COOL_TIME_UP}))
        return kChance;
    // The question takes a whole step, but just the pattern is filled in; target and values are 0.
    // Cures by percent of HP have been dealt with above.
    if (ActiveSkillSys::IsCurePattern({0, pattern, 0, 0})) return kShareOfAttack;

    switch (PatternSys::GetRSC(pattern)->PatternType()) {
        case Type::ATTACK: return {60, 200};
        case Type::CONSUME:
        case Type::REVIVAL: return kPercent;
        // What remains takes a small number, 1 to 3.
        default: return kFew;
    }
}

// Tells apart steps for which the target id isn't what decides. Reactions still gives them one,
// such as 1050 for RESURRECT_UNLIMIT, because each entry has a target.
bool FindsItsOwnTargets(int32_t pattern) {
    using namespace ActivePattern;
    return (pattern >= RESURRECT_UNLIMIT && pattern <= RESURRECT_MUST_APPLY_BUFF) || IsAmong(pattern, {HP_STATIC_X,
        HP_STATIC_X_AND_UNSPELL_AND_BUFF, CURE_PERCENT_ONLY_LAST_CURE, REBIRTH_BUFF_IMMEDIATELY_APPLY,
        DBUFF_APPLY_AND_IMMEDIATELY, DBUFF_APPLY_MUST_AND_IMMEDIATELY});
}

const std::vector<int32_t>& Targets() {
    static const auto targets = [] {
        std::vector<int32_t> all;
        // Targets of the own squad come first. Both calls must return the same type, as the braces
        // form one list.
        for (const auto rules : {OwnSquadTargets(), OpponentTargets()}) {
            for (const TargetRule& rule : rules) all.push_back(rule.id);
        }
        return all;
    }();
    return targets;
}

// Special ids are sorted out before the side is asked for, because a side alone can't tell the
// fallen or a free place from the living. So 5000 gives FreePlaces, matching what AimOfPattern
// gives for SUMMON, and 1160 gives Fallen.
Aim AimOfTarget(int32_t target) {
    if (target == 5000) return Aim::FreePlaces;
    if (IsAmong(target, {1160, 1161, 1162, 1163, 1165, 1167, 1169, 1422, 1427, 11691})) return Aim::Fallen;
    const bool isOwn = TargetingPattern::GetTargetSquadType(target) == TargetingPattern::TARGET_SQUAD::OUR_SQUAD;
    return isOwn ? Aim::Allies : Aim::Opponents;
}

bool FollowsEarlierStep(int32_t target) {
    return IsAmong(target, {1357, 1537, 2357, 4000, 4001, 4002});
}

// AimOfTarget still names a single side for these ids, so a caller that cares about the other side
// must ask here as well.
bool ReachesBothSides(int32_t target) {
    return IsAmong(target, {3008, 3517, 3547});
}

bool IsArea(int32_t target) {
    return IsAmong(target, {1024, 1034, 1045, 1047, 2002, 2017, 2018, 2024, 2034, 2045, 2047, 20116, 20412});
}

// --- What lasts

const std::vector<Lasting>& LastingPatterns() {
    using enum SkillPatternInfo::PATTERN;
    // Bits that add up: kEither is 3, and with kHarm it becomes 7. The enum is unscoped so that
    // such sums pass as a plain int.
    enum Form { kBuff = 1, kAwakened = 2, kEither = kBuff | kAwakened, kHarm = 4 };
    static const auto patterns = [] {
        std::vector<Lasting> all;
        // Gives one form, type and range to a whole list of ids. Form 7 for ATK_DOWN sets harm,
        // buff and awakened; form 5 for STUN leaves awakened false.
        const auto add = [&](int form, Type type, Range values, Ids ids) {
            for (const int32_t id : ids) all.push_back({id, type, values, (form & kHarm) != 0, (form & kBuff) != 0, (form & kAwakened) != 0});
        };
        add(kEither, Type::BOOST, kPercent, {ATK_UP, ATK_UP_BY_EQUIPMENT, ATK_UP_BY_DEFENCE, ATK_UP_AND_DEF_DOWN,
            ATK_UP_AND_SPEED_UP, ATK_UP_BY_LOSS_HP, DEF_UP_PLUS, DEF_UP_PLUS_TARGET_DEF_PERCENT, DEF_UP,
            DEF_UP_BY_EQUIPMENT, DEF_UP_BY_ATTACK, DEF_UP_AND_ATK_DOWN, DEF_UP_BY_LOSS_HP, HP_UP, HP_UP_BY_EQUIPMENT,
            HP_UP_BY_DEFENCE, DAMAGE_REDUCE_RATE_UP, DAMAGE_REDUCE_RATE_UP_BY_LOSS_HP, ATB_SPEED_UP,
            ATB_SPEED_UP_BY_REMAIN_HP, ATB_SPEED_UP_BY_EQUIPMENT, CRITICAL_RATE_UP, CRITICAL_RATE_UP_BY_TURNCOUNT,
            CRITICAL_RATE_UP_BY_FAR, CRITICAL_RATE_UP_BY_CLOSE, CRITICAL_RATE_UP_BY_LOSS_HP,
            CRITICAL_RATE_UP_AND_BONUS_RATE_UP, CRITICAL_RATE_UP_MULTI_N_BY_DEFENCE, CRITICAL_EVASION_RATE_UP,
            CRITICAL_EVASION_RATE_UP_AND_BONUS_REDUCTION_RATE_DOWN, CRITICAL_BONUS_RATE_UP,
            CRITICAL_BONUS_REDUCTION_RATE_UP, ACCURACY_RATE_UP, ACCURACY_RATE_UP_BY_FAR, ACCURACY_RATE_UP_BY_CLOSE,
            ACCURACY_RATE_UP_BY_REMAIN_UNIT, DODGE_RATE_UP, DODGE_RATE_UP_BY_LOSS_HP,
            DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP, HEAL_INCREASE_RATE_UP, COUNTER_RATE_UP, PENETRATE_RATE_UP,
            BONUS_ATK_RATE_UP, BONUS_ATK_RATE_UP_ONE, FINAL_DAMAGE_ATTACK, FINAL_DAMAGE_ATTACK_BY_FAR,
            FINAL_DAMAGE_ATTACK_BY_CLOSE, FINAL_DAMAGE_ATTACK_BY_CAL, FINAL_DAMAGE_DEFENCE, ACTIVESKILL_VALUE_RATE_UP,
            ACTIVESKILL_VALUE_RATE_UP_COOLTIME_UP, CURE_INCREASE_RATE_UP, CRITICAL_RESISTANCE_RATE_UP,
            CRITICAL_DAMAGE_REDUCTION_RATE_UP, CRITICAL_RESISTANCE_RATE_UP_AND_DAMAGE_REDUCTION_RATE_UP,
            DEBUFF_RESISTANCE_UP, REBIRTH_RESISTANCE_UP, SHARP});
        // Boosts that go by a count get 2 to 8 here instead of the 10 to 50 above.
        add(kEither, Type::BOOST, {2, 8}, {DAMAGE_REDUCE_RATE_UP_BY_REMAIN_ENEMY, FINAL_DAMAGE_ATTACK_BY_REMAIN_EMEMY,
            ATK_DEF_SPD_UP_BY_ATTRIBUTE_COUNT});
        add(kAwakened, Type::BOOST, {2, 8}, {DEF_UP_BY_ACC_AWAKENDSKILL, BONUS_ATK_RATE_UP_ONE_ACCUMULATE,
            FINAL_DAMAGE_ATTACK_BY_ACTIVE_SKILL_COUNT, FINAL_DAMAGE_DEBUFF_UNSPELL_COUNT});
        add(kEither, Type::BOOST, {1, 2}, {GROGGY_DURATION_RATE_UP, BUFF_DURATION_RATE_UP, WEAK_DURATION_RATE_DOWN,
            CONT_DMG_DURATION_RATE_DOWN, GROGGY_DURATION_RATE_DOWN, WHOLE_DURATION_RATE_DOWN});
        // Kept to awakened skills. Several, such as IMMEDIATE_ATTACK and REMOVE_TEAM_BUFF, also
        // have their own timings in Reactions.
        add(kAwakened, Type::BOOST, kPercent, {ATK_UP_BY_TARGET_DEDENCE, RATE_DAMAGE_INSTEAD_CURE, CRITICAL_NEXT_ATTACK,
            MINIMUM_DAMAGE_BY_ATTACKER_ATK, HP_UP_BY_STATE_BLEED_BURN, IMMEDIATE_ATTACK, REMOVE_TEAM_BUFF});
        // Harm that either a buff or an awakened skill can bring. FINAL_DAMAGED_UP belongs here
        // despite its name, as it raises the damage its bearer takes.
        add(kEither | kHarm, Type::WEAKEN, kPercent, {ATK_DOWN, ATK_DOWN_AND_DEF_DOWN, DEF_DOWN_MINUS, DEF_DOWN, HP_DOWN,
            DAMAGE_REDUCE_RATE_DOWN, ATB_SPEED_DOWN, CRITICAL_RATE_DOWN, CRITICAL_EVASION_RATE_DOWN,
            CRITICAL_BONUS_RATE_DOWN, CRITICAL_BONUS_REDUCTION_RATE_DOWN, ACCURACY_RATE_DOWN, DODGE_RATE_DOWN,
            HEAL_INCREASE_RATE_DOWN, COUNTER_RATE_DOWN, PENETRATE_RATE_DOWN, FINAL_DAMAGED_UP,
            ACTIVESKILL_VALUE_RATE_UP_DOWN, ACTIVESKILL_VALUE_RATE_DOWN, DEBUFF_RESISTANCE_DOWN});

        // The value is a chance, from 30 to 100, not a strength.
        add(kEither, Type::IMMUNE, kChance, {UNSPELL_BUFF_IMMUNE, WEAKEN_IMMUNE, STUN_IMMUNE, CONFUSION_IMMUNE,
            SKILL_SEALED_IMMUNE, SLEEP_IMMUNE, BLEED_IMMUNE, POISON_IMMUNE, POISON_IMMUNE_BY_WAVE, BURN_IMMUNE,
            FROSTBITE_IMMUNE, GROGGY_IMMUNE, IMMUNE_SLEEP_AND_CONFUSION_AND_STUN, GROGGY_IMMUNE_RANDOM, CONT_DMG_IMMUNE,
            IMMUNE_BLEED_AND_BURN_AND_FROSTBITE, GROGGY_AND_CONT_DNG_IMMUNE, SKILL_COOLTIME_UP_IMMUNE,
            SKILL_COOLTIME_UP_IMMUNE_AND_COOLTIME_DOWN, WHOLE_IMMUNE, REFLECT_DAMAGE_IMMUNE});
        add(kEither, Type::PROTECT, kPercent, {DAMAGE_BLOCK_BY_HP_RATE, DAMAGE_BLOCK_UNDER_HP, REFLECT_BY_ATK,
            DAMAGE_BLOCK_BY_HP_RATE_FIRE_ATTRIBUTE_ADD_DAMAGE_BLOCK, REFLECT_FINAL_DAMAGE, REFLECT_FINAL_DAMAGE_BY_OVER_HP});
        add(kAwakened, Type::PROTECT, kPercent, {BLOCK_DAMAGE, ALLY_OVER_2_HP_STATIC_X, ALLY_ATTACKER_OVER_N_HP_STATIC_X,
            ATTACKER_AND_TARGET_HP_RATE_OVER_BLOCK_DAMAGE});

        // From here to the end nothing is marked for awakened skills; these patterns come by buffs
        // alone.
        add(kBuff, Type::PROTECT, kPercent, {DIE_AFTER_BLESSING, CURE_AFTER_BLESSING, HP_N_LESS, BLESSING_OF_PHOENIX,
            DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE, CHARM, FOX_RAIN, AMBITION, SEEDS_OF_LIFE, DIVERSITY,
            REDUCE_FINAL_DAMAGE_AND_SHARE, FINAL_DAMAGE_SHARE, ONCE_HP_STATIC_X, DAMAGE_AFTER_BLOCK_DAMAGE, DAMAGE_BLOCK,
            CURE_AFTER_BLOCK_TARGET_HP_1_LESS, DEBUFF_IMMUNE_AND_CURE, DEBUFF_APPLY_AND_CURE, ATTACK_AFTER_DEATH});
        add(kBuff, Type::PROTECT, kFew, {BLESSING, BLESSING_CURE, BLESSING_SHIELD, BLESSING_IMMUNE,
            REDUCE_COOLTIME_BY_DEFENCE, GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL});
        add(kBuff, Type::INVOKE_ATTACKING, kChance, {ADD_SKILL_BY_ATTACK, ADD_SKILL_BY_DEFENCE});
        add(kBuff, Type::SHIELD, kPercent, {SHIELD, SHIELD_BY_GENERATED_SLOT, SHIELD_BY_DAMAGED});
        add(kBuff, Type::REGEN, kShareOfAttack, {REGEN, REGEN_AND_IF_DIE_HALF_REVIVE});
        add(kBuff, Type::REVIVAL, kPercent, {REVIVE_RATE_HP_BY_DIE});

        // No strength to choose, so the range is left at its default.
        add(kBuff | kHarm, Type::GROGGY, {}, {STUN, CONFUSION, SKILL_SEALED, SLEEP});
        add(kBuff | kHarm, Type::CONT_DMG, kPercent, {BLEED, POISON, BURN, FROSTBITE});
        add(kBuff | kHarm, Type::DESTRUCT, kShareOfAttack, {TIME_BOMB, DEATH_SENTENCE, DAMAGE_PER_TURN_WITH_PROBABILITY});
        // DESTRUCT again, but with 10 to 50 percent rather than a share of attack. BUFF_IMMUNE is
        // harm, unlike the immunities above, since it keeps help away from its bearer.
        add(kBuff | kHarm, Type::DESTRUCT, kPercent, {BIRTH_OF_STAR, DEATH_OF_STAR, FOX_BURN, FASCINATED, OBSERVATION,
            DREAM, CRACK, CURE_ZERO, CURE_ZERO_AND_HALF_DAMAGE, BUFF_IMMUNE, UNSPELL_DEBUFF_IMMUNE,
            BUFF_IMMUNE_AND_DAMAGE, BUFF_APPLY_AND_DAMAGE});
        return all;
    }();
    return patterns;
}

// --- Awakened skills

const std::vector<Timing>& TriggeredTimings() {
    static const auto timings = [] {
        std::vector<Timing> all;
        // Starts at 1, so the timing numbered 0 is left out. The numbers are cast without a check,
        // which needs constants without gaps; a timing declared after the last one named here
        // isn't included until this bound moves.
        for (int32_t id = 1; id <= static_cast<int32_t>(Timing::ENEMY_REBIRTH_AFTER_SQUAD); ++id) all.push_back(Timing{id});
        return all;
    }();
    return timings;
}

// A timing that isn't listed answers false, so a new one has to be added here. ATTACK_AFTER
// qualifies, for instance, while ATTACK_BEFORE doesn't.
bool HasActionTargets(Timing timing) {
    using enum Timing;
    return IsAmong(timing, {ATTACK_AFTER, CRITICAL_SUCCESS, ATTACK_NOW, ACTIVE_BEFORE, ACTIVE_AFTER, DEFENCE_AFTER,
        DEBUFF_UNSPELL_AFTER, CURE_BEFORE, CURE_AFTER, ATTACK_AFTER_AND_DEFENCE_AFTER});
}

const std::vector<Condition>& Conditions() {
    static const auto conditions = [] {
        std::vector<Condition> all;
        // Counts from 0, unlike the timings, and needs constants without gaps up to the one named
        // here.
        for (int32_t id = 0; id <= static_cast<int32_t>(Condition::RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER); ++id) all.push_back(Condition{id});
        return all;
    }();
    return conditions;
}

// Gives the ranges for a condition's two check values, whose order depends on the condition.
// ATTACK_NORMAL_COUNT takes a count of 1 to 3 and then a chance of 30 to 100.
CheckValues CheckValuesOf(Condition condition) {
    using enum Condition;
    if (IsAmong(condition, {ATTACK_NORMAL_COUNT, ACTIVE_SKILL_COUNT, ATTACKED_COUNT, TARGET_REMAIN_HERO_COUNT,
        TARGET_CLASS, ACTIVE_SKILL_COUNT_FOR_CARD, TARGET_CLASS_NOT_MATCH, DIE_UNIT_OVER_N, UNIT_PURPOSE_EQUAL,
        SKILL_COOLTIME_CHECK_AND_RANDOM_UNDER}))
        return {kFew, kChance};
    // The same two ranges the other way round: swapped, a chance would be 1 to 3 and the condition
    // would hardly be met.
    if (IsAmong(condition, {RANDOM_UNDER_AND_TARGET_CLASS, RANDOM_UNDER_AND_TARGET_CLASS_NOT_MATCH,
        RANDOM_UNDER_AND_REMAIN_HERO_ATTACKER}))
        return {kChance, kFew};
    // One value is enough here; the second range keeps its default.
    if (IsAmong(condition, {FINAL_DAMAGE_HP_OVER_RATE, FINAL_DAMAGE_HP_UNDER_RATE, RANDOM_OVER})) return {kPercent};
    if (condition == FINAL_DAMAGE_UNDER_N) return {kPoints};
    // The first value is the id of a pattern, not an amount. Both ends are BURN, so whatever is
    // drawn from the range is BURN.
    if (condition == DEBUFF_CHECK_RANDOM_UNDER) return {{SkillPatternInfo::BURN, SkillPatternInfo::BURN}, kChance};
    // Conditions not named above get a chance in both places, so it doesn't matter which of the
    // two they read.
    return {kChance, kChance};
}

std::span<const Reaction> Reactions() {
    using enum Timing;
    using Buffs = SkillPatternInfo;
    namespace Steps = ActivePattern;
    // Timing, pattern and target, with a condition where the reaction needs a certain one. Buffs
    // and steps share one field because both are ids in the pattern table. A pattern that suits
    // several timings or targets has several entries: IMMEDIATE_ATTACK comes at the start of a
    // battle and of a wave, REMOVE_TEAM_BUFF with 2047 and with 3007.
    static constexpr Reaction kReactions[] = {
        {DEFENCE_SUCCESS, Buffs::CRITICAL_NEXT_ATTACK, 1050},
        {ENEMY_DEATH, Buffs::CRITICAL_NEXT_ATTACK, 1050},
        {ENEMY_DEATH, Buffs::ATTACK_NORMAL_FOR_ENEMY_DEATH, 2000},
        {ENEMY_DEATH, Buffs::REPEAT_ONE_FOR_ENEMY_DEATH, 1050},
        {DEFENCE_SUCCESS_FIRST, Buffs::COUNTER_ATTACK_COUNT_UP_BY_MY_UNIT_COUNT, 4001},
        {DEFENCE_AFTER_SQUAD, Buffs::AWAKEND_COUNTER, 4001, Condition::UNIT_PURPOSE_EQUAL},
        {ENEMY_DEATH_BY_ACTIVESKILL, Buffs::REBIRTH_RESISTANCE_UP, 4001},
        {BATTLE_START, Buffs::IMMEDIATE_ATTACK, 1050},
        {WAVE_START, Buffs::IMMEDIATE_ATTACK, 1050},
        {WAVE_START, Buffs::REMOVE_TEAM_BUFF, 2047},
        {WAVE_START, Buffs::REMOVE_TEAM_BUFF, 3007},
        {DEBUFF_RECIVE_GROGGY, Buffs::GROGGY_DURATION_RATE_DOWN, 1050},
        {DEBUFF_RECIVE, Buffs::WHOLE_DURATION_RATE_DOWN, 1050},
        {ACTIVE_AFTER, Buffs::REPEAT_SKILL_BY_AWAKEND, 1050},
        {NORMAL_SKILL_AFTER, Buffs::REPEAT_SKILL_BY_AWAKEND, 1050},
        {CONT_DMG_BEFORE, Buffs::HP_UP_BY_STATE_BLEED_BURN, 1050},
        {ATTACK_BEFORE, Buffs::FINAL_DAMAGED_UP, 4999},
        {ATTACK_AFTER, Steps::CURE_PERCENT_HP_BY_FINAL_DAMAGE, 1050},
        {ATTACK_AFTER, Steps::DBUFF_APPLY_AND_IMMEDIATELY, 2011},
        {ATTACK_AFTER, Steps::DBUFF_APPLY, 4001, Condition::TARGET_SAME_PREV_ATTACK_ACTIVESKILL},
        {DEFENCE_AFTER, Steps::CURE_PERCENT_ONLY_LAST_CURE, 1050},
        {BUFF_RECIVE, Steps::BUFF_APPLY, 4001},
        {BUFF_APPLY_BY_ACTIVESKILL, Steps::BUFF_DURATION_UP, 4001},
        {BUFF_APPLY_BY_ACTIVESKILL, Steps::BUFF_APPLY_UNIT_CONNECTION, 4001},
        {HERO_DEATH, Steps::RESURRECT, 1050},
        {HERO_DEATH, Steps::RESURRECT_STATIC, 1050},
        {HERO_DEATH, Steps::RESURRECT_UNLIMIT, 1050, Condition::RANDOM_UNDER},
        {HERO_DEATH, Steps::RESURRECT_BY_TARGET, 1160},
        {HERO_DEATH, Steps::SUMMON, 5000},
        {HERO_DEATH_AFTER, Steps::SUMMON_TARGET_POSITION, 1050},
        {HERO_DEATH_AFTER_SQUAD, Steps::RESURRECT_AND_DEBUFF, 1160},
        {HERO_DEATH_AFTER_SQUAD, Steps::RESURRECT_MUST_APPLY_BUFF, 1167},
        {HERO_DEATH_BEFORE, Steps::HP_STATIC_X, 1050},
        {HERO_DEATH_BEFORE, Steps::HP_STATIC_X_AND_UNSPELL_AND_BUFF, 1050},
        {HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK, Steps::HP_STATIC_X_AND_UNSPELL_AND_BUFF, 1050},
        {HERO_REBIRTH_AFTER, Steps::REBIRTH_BUFF_IMMEDIATELY_APPLY, 1050},
        {HERO_REBIRTH_BY_ACTIVESKILL, Steps::ACTIVESKILL_COOLTIME_DOWN_BY_CURRENT_SKILL_FOR_REBIRTH, 1050},
        {ENEMY_REBIRTH_BY_ACTIVESKILL, Steps::RESURRECT_BY_TARGET, 1168},
        {WAVE_START, Steps::SUMMON_SPECIFIC, 2047},
    };
    // The span refers to the array, which must stay static to outlive this call.
    return kReactions;
}

// clang-format on

}  // namespace gh::Lore
