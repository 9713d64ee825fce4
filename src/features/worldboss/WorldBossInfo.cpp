#include "features/worldboss/WorldBossInfo.h"

#include "features/tutorials/TutorialManager.h"

namespace gh {

bool WorldBossInfo::IsBossOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::Worldboss);
}

}  // namespace gh
