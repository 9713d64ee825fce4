#include "features/worldraid/WorldRaidUserInfo.h"

#include "features/tutorials/TutorialManager.h"

namespace gh {

bool WorldRaidUserInfo::IsOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::WorldRaid);
}

}  // namespace gh
