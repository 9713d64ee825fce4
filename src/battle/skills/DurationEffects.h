#pragma once

#include "battle/skills/SkillUse.h"

// Longer and shorter buffs, as other families of effects have them too. Each shows its text.
namespace gh::Durations {

void ChangeBuffs(BattleSquadSlot& unit, bool longer, int32_t turns);
void ChangeDebuffs(BattleSquadSlot& unit, bool longer, int32_t turns);

void ProlongDebuffsIfAny(SkillTarget target, int32_t turns);

// Lengthens the skill's first buff, if the target carries one of its pattern. The text is only for the given pattern.
void ProlongSkillsBuff(const SkillUse& use, SkillTarget target, int32_t turns, int32_t toldPattern, EffectText text);

}  // namespace gh::Durations
