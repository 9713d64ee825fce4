/*
 * Finds the place's row by its id, such as 13 for the third hard dungeon.
 */
#include "features/stages/StoryPlace.h"

#include "features/stages/DungeonDB.h"

namespace gh {

Dungeon* StoryPlace::Row() const {
    return DungeonDB::Instance().dungeonSet.GetDungeon(Id());
}

}  // namespace gh
