#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/QFElementSO.h"

namespace gh {

struct AwakenedSkill;

// One holding of an awakened skill: among a hero's skills in force, or as an effect that lies on a slot.
class AwakenedSkillInstance : public QFElementSO {
public:
    enum class DURATION_STATE { STOP = 0, FLOW = 1, FINISH = 2 };
    enum class VALUE_TYPE { NORMAL = 0, ACC = 1 };  // ACC grows with each firing, and does not run out.

    // Where the skill comes from.
    enum class CREATE_TYPE {
        NONE = 0,
        UNIT = 1,       // A team buff.
        EQUIPMENT = 2,  // The hero's own, awakened by its equipment.
        JEWEL = 3,
        COMMON = 4,
        PET = 5,
        BUFF = 6,
        RUNE = 7,
        HIDDEN = 8,
        CARD = 9,
    };

    static std::shared_ptr<AwakenedSkillInstance> CreateInstance(int32_t rsc_id);  // An effect, whose time runs.

    // Raises an ArgumentError for an id without a row.
    const AwakenedSkill& AwakenedSkillRSC() const { return skill ? *skill : LookUpRow(); }

    CREATE_TYPE createType = CREATE_TYPE::NONE;
    bool enable = true;
    bool onceEnable = true;       // False once an effect that works only once has spent it.
    int64_t skillEnableTime = 0;  // The server time at which it ends; 0 for never.

    bool IsSkillEnableTime() const;
    bool IsEnabled() const { return enable && onceEnable && IsSkillEnableTime(); }

    // --- Among a hero's skills

    int32_t applyValue = 0;           // The row's, raised by each further rune with the same skill.
    int32_t limitCount = 0;           // Its attempts.
    std::vector<int64_t> applyUnits;  // Those whom an effect that works once per unit has reached.

    bool IsLimitCount() const;

    // --- As an effect

    float val = 0;
    float valEffectUp = 0;
    int64_t owner_unit_id = 0;  // Whose skill has placed it.
    VALUE_TYPE valueType = VALUE_TYPE::NORMAL;
    float accValue = 0;
    int32_t duration = 0, duration_max = 1;
    DURATION_STATE durationState = DURATION_STATE::STOP;

    void Pass();

private:
    const AwakenedSkill& LookUpRow() const;

    mutable const AwakenedSkill* skill = nullptr;
};

using AwakenedSkillList = std::vector<std::shared_ptr<AwakenedSkillInstance>>;

}  // namespace gh
