/*
 * Tells for each dungeon of the story whether it is cleared and rewarded, and the stars of its
 * cleared stages.
 */
#include "data/schema/DungeonRows.h"
#include "features/stages/DungeonDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellStory() {
    auto told = JSONObject::Object();
    for (const Dungeon* dungeon : DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::NORMAL)) {
        auto stars = JSONObject::Object();
        for (const Stage& stage : dungeon->list) {
            // A missing stage is not cleared, which is different from one cleared with 0 stars:
            // that has a field with the value 0.
            if (stage.ClearStage) stars.AddField(std::to_string(stage.stage_id), stage.ClearStar);
        }
        told.AddField(
            std::to_string(dungeon->dungeon_id),
            JSONObject::Object({{"cleared", dungeon->Cleared}, {"rewarded", dungeon->Rewarded}, {"stars", stars}}));
    }
    return told;
}

const ClientModel story("story", TellStory);

}  // namespace
}  // namespace gh
