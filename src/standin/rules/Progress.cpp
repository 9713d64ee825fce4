// How far the player has come in the story.

#include "data/schema/DungeonRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

JSONObject ClearedStages(const Player& player, const Dungeon& dungeon) {
    auto stages = JSONObject::Array();
    for (const Stage& stage : dungeon.list) {
        if (const auto stars = player.stars.find(stage.stage_id); stars != player.stars.end())
            stages.Add(JSONObject::Object({{"stage_id", stage.stage_id}, {"star", stars->second}}));
    }
    return stages;
}

const StandInReply listDungeons("QFReqDungeonState", [](StandInExchange& exchange) {
    const Player& player = exchange.player;
    auto progress = JSONObject::Array();
    for (const auto& [id, dungeon] : exchange.tables.dungeon->dic) {
        const JSONObject stages = ClearedStages(player, dungeon);
        if (stages.Count() > 0) progress.Add(JSONObject::Object({{"dungeon_id", id}, {"stage", stages}}));
    }
    exchange.Answer("dungeon_clear", player.cleared_dungeons).Answer("dungeon_clear_reward", player.rewarded_dungeons);
    exchange.Answer("dungeon_progress", progress);
});

}  // namespace
}  // namespace gh::StandIn
