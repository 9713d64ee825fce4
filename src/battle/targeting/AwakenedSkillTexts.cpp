// The texts that rise over the units when an awakened skill fires.

#include <algorithm>

#include "battle/buffs/BuffSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "battle/targeting/TargetingPattern.h"

namespace gh {
namespace texts {
namespace {

using Text = BattleSquadSlot::InvocationType;
using Timing = AwakenedSkillSys::ApplyTiming;
using Condition = AwakenedSkillSys::ApplyCondition;
using enum TargetingPattern::TARGET_PATTERN;

struct Notice {
    Text text = Text::NONE;
    bool isOverTarget = false;  // Else over the skill's owner.
};

Notice OverOwner(Text text, bool applies = true) {
    return {applies ? text : Text::NONE, false};
}

Notice OverTarget(Text text, bool applies = true) {
    return {applies ? text : Text::NONE, true};
}

void Show(Notice notice, const BattleSquadSlot& owner, const BattleSquadSlot* target) {
    const BattleSquadSlot* slot = notice.isOverTarget ? target : &owner;
    if (slot && notice.text != Text::NONE) slot->ShowText(notice.text);
}

// --- Effects

// Why the target takes more damage.
Text WeakSpotText(const AwakenedSkill& skill) {
    static constexpr struct {
        Condition condition;
        Text text;
        int32_t checkValue = 0;  // 0 for any.
    } kSpots[] = {
        {Condition::ENEMY_HP_OVER, Text::REMAINHP70_OVER_ADDTIVE_ATK, 70},
        {Condition::ENEMY_HP_OVER, Text::REMAINHP50_OVER_ADDTIVE_ATK, 50},
        {Condition::ENEMY_HP_UNDER, Text::REMAINHP30_UNDER_ADDTIVE_ATK, 30},
        {Condition::ENEMY_HP_UNDER, Text::REMAINHP50_UNDER_ADDTIVE_ATK, 50},
        {Condition::TARGET_DIFFERENCE_ROW, Text::OTHER_ROW_ADDTIVE_ATK},
        {Condition::TARGET_STATE_WEAKEN, Text::WEEK_ADDTIVE_ATK},
        {Condition::TARGET_STATE_STATE_STUN, Text::STUN_ADDTIVE_ATK},
        {Condition::TARGET_STATE_CONFUSION, Text::CONFUSE_ADDTIVE_ATK},
        {Condition::TARGET_STATE_SKILL_SEALED, Text::SILENCE_ADDTIVE_ATK},
        {Condition::TARGET_STATE_SLEEP, Text::SLEEP_ADDTIVE_ATK},
        {Condition::TARGET_STATE_BLEED, Text::BLEED_ADDTIVE_ATK},
        {Condition::TARGET_STATE_POISON, Text::POISION_ADDTIVE_ATK},
        {Condition::TARGET_STATE_BURN, Text::BURN_ADDTIVE_ATK},
        {Condition::TARGET_STATE_FROSTBITE, Text::FROSTBITE_ADDTIVE_ATK},
        {Condition::TARGET_STATE_GROGGY, Text::GROGGY_ADDTIVE_ATK},
        {Condition::TARGET_STATE_CONT_DMG, Text::DOTDMG_ADDTIVE_ATK},
        {Condition::TARGET_STATE_WHOLE, Text::WHOLE_ADDTIVE_ATK},
    };
    for (const auto& [condition, text, checkValue] : kSpots) {
        if (condition != Condition{skill.check_pattern}) continue;
        if (checkValue == 0 || checkValue == skill.check_value_cypher) return text;
    }
    return Text::NONE;
}

Notice EffectNotice(const AwakenedSkill& skill, const BattleLog* log) {
    using enum SkillPatternInfo::PATTERN;
    const Condition condition{skill.check_pattern};
    const bool isHurt = condition == Condition::HP_UNDER;
    switch (skill.apply_pattern) {
        case DEF_UP_BY_ACC_AWAKENDSKILL: return OverOwner(Text::REMOVE_BUFF_BY_DEF_UP);
        case BONUS_ATK_RATE_UP_ONE_ACCUMULATE: return OverOwner(Text::DIE_FOR_ATTACK_REPEAT_UP);
        case PENETRATE_RATE_UP: return OverTarget(Text::PENETRATION_ATK);
        case ACTIVESKILL_COOLTIME_RATE_DOWN: return OverTarget(Text::COOLTIME_REDUCE);
        case FINAL_DAMAGE_ATTACK: return OverOwner(Text::HP_UNDER_ADDTIVE_ATK, isHurt);
        case FINAL_DAMAGE_DEFENCE: return OverOwner(Text::FINAL_DAMAGE_DEFENCE, condition == Condition::RANDOM_UNDER);
        case FINAL_DAMAGED_UP:
            return isHurt ? OverOwner(Text::REMAINHP30_UNDER_ADDTIVE_ATK) : OverTarget(WeakSpotText(skill));
        case DAMAGE_REDUCE_RATE_UP:
            return OverOwner(
                Text::INCREASE_DMG_REDUCE_FOR_ATKED,
                isHurt || (condition == Condition::TARGET_SAME_PREV_ATTACKED && skill.apply_target == TARGET_MYSLEF));
        case COUNTER_RATE_UP:
            return OverOwner(Text::ATTRIBUTE_COUNTER,
                             condition == Condition::TARGET_ATTRIBUTE && log && !log->IsCounterAttack());
        default: return {};
    }
}

bool IsSealedTeamBuff(const AwakenedSkillInstance& held) {
    const AwakenedSkill::RANGE_TYPE range = held.AwakenedSkillRSC().Range();
    return !held.enable && held.createType == AwakenedSkillInstance::CREATE_TYPE::EQUIPMENT &&
           (range == AwakenedSkill::RANGE_TYPE::WHOLE || QFUnitInstance::IsAwakendSkillRangeAttribute(range));
}

// A sealed team buff may have shortened cool times.
void ShowSeals(const BattleSquad& squad) {
    for (BattleSquadSlot* slot : squad.Occupied()) {
        for (const auto& held : slot->Unit()->battleAwakenSkillList) {
            if (IsSealedTeamBuff(*held)) slot->ShowPatternText(SkillPatternInfo::REMOVE_TEAM_BUFF);
        }
        slot->RefreshSkillCoolTimes();
    }
}

// --- Actions

using namespace ActivePattern;

constexpr int32_t kBuffPatterns[] = {BUFF_APPLY,
                                     BUFF_APPLY_INIT_GLOBAL_COOLTIME,
                                     BUFF_APPLY_REBIRTH,
                                     BUFF_APPLY_ACTIVESKILL_COOLTIME_DOWN,
                                     BUFF_APPLY_ATTACKER_HP_UNDER_N,
                                     BUFF_APPLY_HP_RATE_OVER_N,
                                     BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME,
                                     BUFF_APPLY_AND_REDUCE_SKILL_COOLTIME_GLOBALCOOLTIME_INIT,
                                     BUFF_APPLY_UNIT_CONNECTION,
                                     BUFF_APPLY_AND_UNSPELL_MUST_DEBUFF};
constexpr int32_t kHealPatterns[] = {CURE_STATIC,
                                     CURE_PERCENT,
                                     CURE_PERCENT_AND_INIT_GLOBAL_COOLTIME,
                                     CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET,
                                     CURE_PERCENT_ONLY_LAST_CURE,
                                     CURE_PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN,
                                     CURE_PERCENT_AND_BLESSING,
                                     CURE_PERCENT_HP,
                                     CURE_PERCENT_HP_BY_ATTACKSLOT,
                                     CURE_PERCENT_HP_EXCLUDE_CRI,
                                     CURE_PERCENT_HP_AND_UNSPELL_DEBUFF,
                                     CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT,
                                     CURE_PERCENT_HP_BY_FINAL_DAMAGE};
constexpr int32_t kBlowPatterns[] = {HIT_PERCENT, HIT_PERCENT_IGNOREATTRIBUTE};

// For a blessing that comes with every skill, or with every second.
Text ShieldText(const AwakenedSkill& skill) {
    const Condition condition{skill.check_pattern};
    if (condition != Condition::ACTIVE_SKILL_COUNT && condition != Condition::ACTIVE_SKILL_COUNT_FOR_CARD)
        return Text::NONE;
    const Buff* buff = skill.buff_rsc_id >= 1 ? BuffSys::GetRSC(skill.buff_rsc_id) : nullptr;
    if (!buff || buff->pattern_rsc_id != SkillPatternInfo::BLESSING) return Text::NONE;
    return skill.check_value == 2 ? Text::SHIELD : skill.check_value == 1 ? Text::SHIELD_ABSOLUTE : Text::NONE;
}

Text HealText(Timing timing, int32_t target, int32_t value) {
    switch (timing) {
        case Timing::ATTACK_AFTER:
        case Timing::CRITICAL_SUCCESS:
        case Timing::ATTACK_NOW: return Text::HEAL_FOR_DMG;
        case Timing::ACTIVE_READY:
        case Timing::ACTIVE_AFTER:
        case Timing::ENEMY_DEATH: return Text::HEAL_FOR_MAXHP;
        case Timing::CURE_READY: return target == TARGET_OUR_SQUAD_ALL ? Text::HEAL_FOR_PROBABILITY : Text::NONE;
        case Timing::HERO_DEATH:
            return target == TARGET_RECENTLY_ATTACKER ? Text::HEAL_FOR_DIE_AND_TARGET : Text::HEAL_FOR_DIE;
        case Timing::TURN_START:
            return value == 10 ? Text::REGENERATION : value == 20 ? Text::REGENERATION_SUPER : Text::NONE;
        default: return Text::NONE;
    }
}

Notice ActionNotice(Timing timing, const AwakenedSkill& skill, int32_t value) {
    using enum Timing;
    const int32_t pattern = skill.apply_pattern;
    const auto isAmong = [=](const auto& patterns) { return std::ranges::count(patterns, pattern) > 0; };

    if (isAmong(kBuffPatterns)) return OverOwner(ShieldText(skill), timing == ACTIVE_AFTER);
    if (isAmong(kHealPatterns)) return OverOwner(HealText(timing, skill.apply_target, value));
    if (isAmong(kSummons)) return OverOwner(Text::SUMMON_FOR_DIE, timing == HERO_DEATH || timing == HERO_DEATH_AFTER);
    if (isAmong(kBlowPatterns)) {
        return timing == UNSPELL_SKILL ? OverTarget(Text::DIE_FOR_BUFFDISPEL, value == 100)
                                       : OverOwner(Text::ATK_FOR_DIE, timing == HERO_DEATH);
    }
    if (pattern == HP_STATIC_X) return OverOwner(Text::RESURRECTION_1, timing == HERO_DEATH_BEFORE);
    const bool isAboutToFall =
        timing == HERO_DEATH_BEFORE || timing == HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK;
    return OverOwner(Text::RESURRECTION_TEMP, pattern == HP_STATIC_X_AND_UNSPELL_AND_BUFF && isAboutToFall);
}

}  // namespace
}  // namespace texts

void AwakenedSkillSys::CheckEffectFont(const AwakenedSkill& skill, BattleSquadSlot& off, BattleSquadSlot* def,
                                       const BattleLog* log) {
    if (skill.apply_pattern != SkillPatternInfo::REMOVE_TEAM_BUFF)
        return texts::Show(texts::EffectNotice(skill, log), off, def);

    const bool sealsAll = skill.apply_target == TargetingPattern::TARGET_ALL;
    if (sealsAll) texts::ShowSeals(*off.GetBattleSquad());
    if (sealsAll || skill.apply_target == TargetingPattern::TARGET_ENEMY)
        texts::ShowSeals(*off.GetOpponentBattleSquad());
}

void AwakenedSkillSys::CheckEffectFontActiveSkill(ApplyTiming timing, const AwakenedSkill& skill, BattleSquadSlot& off,
                                                  BattleSquadSlot* def) {
    texts::Show(texts::ActionNotice(timing, skill, off.Unit()->CurrentApplyValue(skill)), off, def);
}

}  // namespace gh
