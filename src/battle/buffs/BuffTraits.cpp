#include "battle/buffs/BuffTraits.h"

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/schema/GhRSC.h"

namespace gh {

const Buff& BuffRow(int32_t buffRscId) {
    return Game::RSC().buff->dic.At(buffRscId);
}

Pattern::PATTERN_TYPE TypeOf(const Buff& row) {
    return Game::RSC().pattern->dic.At(row.Pattern()).PatternType();
}

Pattern::PATTERN_TYPE TypeOf(const BuffInstance& buff) {
    return TypeOf(buff.Row());
}

int32_t PatternOf(const BuffInstance& buff) {
    return buff.Row().Pattern();
}

bool IsDebuff(const Buff& row) {
    return row.BuffType() == Buff::BUFF_TYPE::DEBUFF;
}

bool IsDebuff(const BuffInstance& buff) {
    return IsDebuff(buff.Row());
}

bool IsShieldPattern(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    return pattern == SHIELD || pattern == SHIELD_BY_GENERATED_SLOT || pattern == SHIELD_BY_DAMAGED;
}

bool IsSharePattern(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    return pattern == REDUCE_FINAL_DAMAGE_AND_SHARE || pattern == FINAL_DAMAGE_SHARE;
}

bool IsBlessingPattern(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    return pattern == BLESSING || pattern == BLESSING_CURE || pattern == BLESSING_SHIELD || pattern == BLESSING_IMMUNE;
}

bool IsRebirthPattern(int32_t pattern) {
    using enum SkillPatternInfo::PATTERN;
    return pattern == DIE_AFTER_BLESSING || pattern == CURE_AFTER_BLESSING ||
           pattern == DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE;
}

std::shared_ptr<BuffInstance> Share(BuffInstance& buff) {
    return std::static_pointer_cast<BuffInstance>(buff.shared_from_this());
}

}  // namespace gh
