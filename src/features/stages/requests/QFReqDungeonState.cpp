/*
 * Writes the server's account of the player's progress onto the static dungeon rows. Dungeon flags
 * come first, then the stars of each stage, and last the local file of entered stages is read
 * again. Ids that are null or unknown are passed over, so one such entry does not stop the rest.
 */
#include "features/stages/requests/QFReqDungeonState.h"

#include "data/schema/DungeonRows.h"
#include "features/stages/DungeonDB.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

Dungeon* DungeonNamedBy(JSONRef id) {
    return id.IsNull() ? nullptr : DungeonDB::Instance().dungeonSet.GetDungeon(id.Int32());
}

// The flag is a pointer to a member, so one loop serves both Cleared and Rewarded.
void RaiseDungeonFlags(JSONRef ids, bool Dungeon::* flag) {
    for (const JSONRef id : CommonPacket::Elements(ids)) {
        if (Dungeon* dungeon = DungeonNamedBy(id)) dungeon->*flag = true;
    }
}

void ReadDungeonProgress(JSONRef progress) {
    Dungeon* dungeon = DungeonNamedBy(progress["dungeon_id"]);
    if (!dungeon) return;
    for (const JSONRef cleared : CommonPacket::Elements(progress["stage"])) {
        if (cleared["stage_id"].IsNull()) continue;
        for (Stage& stage : dungeon->list) {
            // A stage is matched only within the dungeon that the entry names.
            if (stage.stage_id == cleared["stage_id"].Int32()) stage.SetStageClear(cleared["star"].Int32());
        }
    }
}

}  // namespace

void QFReqDungeonState::ReqDungeonState(JSONRef json, QFNetResult&) {
    RaiseDungeonFlags(json["dungeon_clear"], &Dungeon::Cleared);
    RaiseDungeonFlags(json["dungeon_clear_reward"], &Dungeon::Rewarded);
    for (const JSONRef progress : CommonPacket::Elements(json["dungeon_progress"])) ReadDungeonProgress(progress);
    DungeonDB::Instance().dungeonSet.Load_DungeonStateSaveFile();
}

}  // namespace gh
