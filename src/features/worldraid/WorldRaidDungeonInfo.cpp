/*
 * Keeps the enemies and mission states of the raid's waves as the server sends them. SetJsonToData
 * replaces each of the two tables only if its block is in the reply, so a partial reply leaves the
 * other as it was.
 */
#include "features/worldraid/WorldRaidDungeonInfo.h"

#include <string>

#include "data/schema/DungeonRows.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"
#include "features/stages/DungeonDB.h"
#include "net/replies/BattleEnemies.h"

namespace gh {
namespace {

size_t CountRaidWaves() {
    size_t waves = 0;
    for (const Dungeon* dungeon : DungeonDB::Instance().dungeonSet.DungeonsOf(DUNGEON_CATEGORY::WORLD_RAID)) {
        for (const Stage& stage : dungeon->list) waves += stage.wave_cnt;
    }
    return waves;
}

}  // namespace

std::optional<int32_t> WorldRaidDungeonInfo::StateOf(JSONRef states, int32_t wave) {
    const JSONRef list = states[std::to_string(wave)];
    // Under the key "3", the list [2, 0] gives 2, while an empty list gives none.
    if (list.Count() == 0) return {};
    return list[0].Int32();
}

void WorldRaidDungeonInfo::SetJsonToData(JSONRef json) {
    if (const JSONRef waves = json["stage_enemy_data_list"]; !waves.IsNull()) {
        EnemyInfo.Clear();
        for (const CommonPacket::ShownWave& wave : CommonPacket::ReadShownWaves(waves, CountRaidWaves())) {
            std::vector<SimplePartySlot>& slots = EnemyInfo.Add(wave.waveid, {});
            for (const auto& enemy : wave.enemies) slots.push_back({.unit_position = enemy.pos, .unit = enemy.unit});
        }
    }
    if (const JSONRef missions = json["mission_state_server"]; !missions.IsNull()) {
        MissionStateServer.Clear();
        for (const auto [key, list] : missions.Members()) {
            // A key that isn't a number becomes 0 and is dropped with the others below 1.
            const int32_t wave = TryParseNumber<int32_t>(key).value_or(0);
            const auto mission = wave > 0 ? StateOf(missions, wave) : std::nullopt;
            // A wave that turns up twice keeps its first entry.
            if (mission && !MissionStateServer.ContainsKey(wave)) MissionStateServer.Add(wave, *mission);
        }
    }
}

}  // namespace gh
