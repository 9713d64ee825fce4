#pragma once

#include <cstdint>

#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"

namespace gh {

// The player's progress in one beginner quest.
class BeginnerGuideInstance {
public:
    const BeginnerQuest* RSC() const {
        Pending("BeginnerGuideInstance::RSC");
        return nullptr;
    }
    void ConditionCheckInit() { Pending("BeginnerGuideInstance::ConditionCheckInit"); }
    void ConditionCheck(int32_t first, int32_t second, int32_t third, int32_t fourth) {
        Pending("BeginnerGuideInstance::ConditionCheck", first, second, third, fourth);
    }
};

}  // namespace gh
