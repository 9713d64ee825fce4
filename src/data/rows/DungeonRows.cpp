#include "data/schema/DungeonRows.h"

#include <algorithm>

namespace gh {

void Stage::SetStageClear(int32_t clear_star) {
    ClearStar = clear_star;
    ClearStage = true;
}

// dungeon_clear is no progress but static data: the next account must find the dungeon's clearing stage too.
void Stage::InitializeState() {
    Opened = false;
    NewStage = false;
    ClearStage = false;
    ClearNeedStage = false;
    ClearStar = 0;
}

bool Dungeon::Opened() const {
    return std::ranges::any_of(list, &Stage::Opened);
}

bool Dungeon::ClearDungeon() const {
    return std::ranges::all_of(list, &Stage::ClearStage);
}

}  // namespace gh
