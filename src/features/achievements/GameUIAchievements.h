#pragma once

#include <memory>

namespace gh {
class RefreshInstance;
}

// GameUI's daily refresh of the achievements.
namespace gh::GameUI {

void RefreshAchievementCallback(const std::shared_ptr<RefreshInstance>& inst);

}  // namespace gh::GameUI
