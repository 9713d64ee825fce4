#pragma once

#include <memory>

#include "data/schema/QuestRows.h"
#include "ui/ScreenPart.h"

namespace gh {

class AchievementInstance;

// One goal on the achievement screen, with its reward.
struct AchievementRow : ScreenComponent<> {
    // Its counts are floors, waves or levels, which nobody would read as a progress.
    static bool HidesProgress(Achievement::PURPOSE_TYPE purpose);

    void Show(const std::shared_ptr<AchievementInstance>& record);
};

}  // namespace gh
