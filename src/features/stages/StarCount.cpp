/*
 * Sums stars over dungeons; each Add builds on the earlier ones, and every stage counts three
 * towards the total, cleared or not.
 */
#include "features/stages/StarCount.h"

#include "data/schema/DungeonRows.h"
#include "engine/text/Format.h"

namespace gh {

void StarCount::Add(const Dungeon& dungeon) {
    for (const Stage& stage : dungeon.list) {
        clearStar += stage.ClearStar;
        totalStar += stageMaxStar;
    }
}

float StarCount::Share() const {
    // 14 of 21 gives about 0.67.
    return totalStar > 0 ? static_cast<float>(clearStar) / static_cast<float>(totalStar) : 0;
}

std::string StarCount::Text() const {
    return Format("{0}/{1}", clearStar, totalStar);
}

}  // namespace gh
