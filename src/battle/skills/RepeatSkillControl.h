#pragma once

#include <cstdint>

namespace gh {

class BattleLog;
class BattleSquadSlot;

// Which patterns let their unit act again at once, and by what rule.
class RepeatSkillControl {
public:
    struct RepeatPatternInfo {
        int32_t pattern = 0;
        int32_t nProbability = 0;   // In percent.
        bool bOtherTarget = false;  // The repeat chooses its targets anew.
        bool bUnLimited = false;    // A repeat may repeat again.
        bool bCondition = false;    // Its hit asks for the repeats; else every cast asks for one.
    };

    static const RepeatPatternInfo* GetRepeatPatternInfo(int32_t pattern);  // Or none.

    // Queues so many repeats of the action, if the pattern's rule allows it. One roll decides for all.
    static void AddRepeatPattern(BattleSquadSlot& slot, BattleLog& log, int32_t pattern, bool conditional,
                                 int32_t count);
    static void RemoveRepeatPattern(int32_t pattern);  // Of every unit whose skill has that pattern.

private:
    static bool CheckRepeatPatternByProbability(const RepeatPatternInfo& rule);
};

}  // namespace gh
