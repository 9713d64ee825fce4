#pragma once

#include <cstdint>
#include <optional>

namespace gh {

class BattleSquad;
class BattleSquadSlot;
struct ActiveSkill;

// A skill that the game could choose.
struct SkillAIInfo {
    BattleSquadSlot* slot = nullptr;
    int32_t skill_index = -1;

    const ActiveSkill& Skill() const;
};

// Chooses active skills for the enemies, and in automatic play for the heroes: help where it is needed, else whatever
// is ready, else what will be ready first. The squads collect the candidates.
class SkillAI {
public:
    enum class Use { USABLE = 0, WANTED = 1, UNUSABLE = 2 };  // A wanted skill is help that has won its roll.

    // The first choice is that of a wave.
    static std::optional<SkillAIInfo> Choose(BattleSquad& squad, BattleSquad& opponentSquad, bool bFirstChoice,
                                             bool bBattleStart);
    static std::optional<SkillAIInfo> ChooseFirstSkillByAwakendSkill(BattleSquadSlot& slot);

    static Use CheckUseableSkill(BattleSquadSlot& slot, const BattleSquad& squad, const BattleSquad& opponentSquad,
                                 const ActiveSkill& skill);

    // The roll for a skill that would help value1 of its value2 targets. From just over half it always succeeds.
    static bool CheckUseActiveSkill(int32_t value1, int32_t value2);
    static int32_t CalProbabilityValue(int32_t value1, int32_t value2);  // In percent.

    static bool CheckFilterFirstSkill(const ActiveSkill& skill);     // No battle opens with it.
    static bool CheckFilterPrioritySkill(const ActiveSkill& skill);  // It is kept for when it is needed.
};

}  // namespace gh
