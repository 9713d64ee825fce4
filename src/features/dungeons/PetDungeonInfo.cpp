/*
 * Ties the pet dungeon's opening to the start level of its tutorial.
 */
#include "features/dungeons/PetDungeonInfo.h"

#include "features/tutorials/TutorialManager.h"

namespace gh {

bool PetDungeonInfo::IsPetDungeonOpen() {
    return TutorialManager::IsStartLevelReached(TutorialType::PetDungeon);
}

}  // namespace gh
