/*
 * Tells what the player has done in the dungeons outside the story. The cleared stages come from
 * the dungeon set, category by category. The remaining tries come partly from GeneralData and
 * partly from the dungeon database, and a flag for each hero comes from the unit dictionary.
 */
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/heroes/UnitManager.h"
#include "features/stages/DungeonDB.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellFarmingDungeons() {
    using enum DUNGEON_CATEGORY;
    const DungeonDB& dungeons = DungeonDB::Instance();
    auto told = JSONObject::Object();
    // The category is not part of the key, so dungeon ids must not repeat across these categories.
    for (const DUNGEON_CATEGORY category : {EQUIPMENT, JEWEL, PET, GOD_EQUIPMENT, RUNE, EVENT, ADVANCE}) {
        for (const Dungeon* dungeon : dungeons.dungeonSet.DungeonsOf(category)) {
            // With stages 11, 12 and 13, of which 11 and 13 are cleared, this gives [11, 13]. A
            // dungeon with nothing cleared still appears, with an empty array.
            auto cleared = JSONObject::Array();
            for (const Stage& stage : dungeon->list) {
                if (stage.ClearStage) cleared.Add(stage.stage_id);
            }
            told.AddField(std::to_string(dungeon->dungeon_id), cleared);
        }
    }
    told.AddField("pet tries", GeneralData::GetGeneralData().petDungeonInfo.RemainTryCount);
    told.AddField("gold tries", dungeons.goldDungeonEnterableCount());
    told.AddField("stone tries", dungeons.powerupDungeonEnterableCount());
    told.AddField("blessed tries", dungeons.blessedDungeonEnterableCount());
    told.AddField("used for runes", ById(UnitManager::GetUnitDic(UserStat::MyStat().Userid),
                                         [](const auto& hero) { return JSONObject(hero.IsUsedRuneDungeon); }));
    return told;
}

const ClientModel dungeons("farming dungeons", TellFarmingDungeons);

}  // namespace
}  // namespace gh
