#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class AchievementInstance;

// One goal on the achievement screen, with its reward.
struct AchievementRow : ScreenComponent<> {
    void Show(const std::shared_ptr<AchievementInstance>& record);
};

}  // namespace gh
