#include "battle/buffs/BuffSys.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/schema/GhRSC.h"

namespace gh {

const Buff* BuffSys::GetRSC(int32_t rscId) {
    return Game::RSC().buff->dic.Find(rscId);
}

const Pattern* BuffSys::GetPatternRSC(const Buff& buff) {
    return PatternSys::GetRSC(buff.Pattern());
}

bool BuffSys::IsContinuousBuff(const Buff& buff) {
    using enum Pattern::PATTERN_TYPE;
    const Pattern* pattern = GetPatternRSC(buff);
    return pattern && (pattern->PatternType() == REGEN || pattern->PatternType() == CONT_DMG);
}

bool BuffSys::IsContinuousBuffStyleBuff(const Buff& buff) {
    using enum SkillPatternInfo::PATTERN;
    static constexpr int32_t continuousBuffStyleBuff[] = {
        DEATH_SENTENCE,
        TIME_BOMB,
        DAMAGE_PER_TURN_WITH_PROBABILITY,
        DAMAGE_AFTER_BLOCK_DAMAGE,
        DIE_AFTER_BLESSING,
        CURE_AFTER_BLESSING,
        DEATH_OF_STAR,
        BIRTH_OF_STAR,
        CURE_AFTER_BLOCK_TARGET_HP_1_LESS,
        RUNE_BOSS_LAST_ATTACK,
        FOX_BURN,
        FOX_RAIN,
        GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL,
        SEEDS_OF_LIFE,
        OBSERVATION,
        DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE,
    };
    return std::ranges::count(continuousBuffStyleBuff, buff.Pattern()) > 0;
}

bool BuffSys::IsContinuousBuffMakeAwakendSkill(const Buff& buff) {
    return buff.Pattern() == SkillPatternInfo::FOX_BURN || buff.Pattern() == SkillPatternInfo::FOX_RAIN;
}

}  // namespace gh
