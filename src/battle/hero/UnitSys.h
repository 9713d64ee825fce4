#pragma once

#include <cstdint>
#include <string>

namespace gh {

class QFUnitInstance;
struct ActiveSkill;
struct AwakenedSkill;
struct Unit;

// Look-ups in the heroes' static data. Slots count from 0, and what is not there is none.
class UnitSys {
public:
    static const Unit* GetRSC(int32_t rscId);
    static std::string CLASS_NAME(const Unit& unit);

    static ActiveSkill* GetNormalSkill(const Unit& unit);
    static ActiveSkill* GetActiveSkill(const Unit& unit, int32_t slot);
    static const AwakenedSkill* GetAwakenedSkill(const Unit& unit, int32_t slot);

    // What takes that slot once the hero is advanced.
    static ActiveSkill* GetAdvancedSkill_For_ActiveSkillChange(const Unit& unit, int32_t slot);
    static const AwakenedSkill* GetAdvancedSkill_For_AwakenedSkillChange(const Unit& unit, int32_t slot);
    // The awakened skill that swaps the active skill of that slot.
    static const AwakenedSkill* GetAwakenedSkill_For_ActiveSkillChange(const Unit& unit, int32_t slot);

    // The hero's own awakened skills in use, then its legend skills.
    static const AwakenedSkill* GetAwakenedSkillTotal(const QFUnitInstance& hero, int32_t index);
};

}  // namespace gh
