/*
 * Keeps two separate gates: the player's level, asked of the tutorials, and the league, asked of
 * BossRaidInfo.
 */
#include "features/worldboss/WorldBossInfo.h"

#include "features/tutorials/TutorialManager.h"
#include "features/worldboss/BossRaidInfo.h"

namespace gh {

bool WorldBossInfo::IsBossOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::Worldboss);
}

bool WorldBossInfo::IsBossPlayable() {
    return BossRaidInfo::IsPlayable();
}

}  // namespace gh
