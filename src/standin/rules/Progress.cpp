// How far the player has come: tutorials and the stages of the story.

#include <algorithm>

#include "data/schema/DungeonRows.h"
#include "data/schema/QuestRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

const StandInReply listTutorials("QFReqTutorialState", [](StandInExchange& exchange) {
    auto progress = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.tutorial->dic) {
        const bool isDone = std::ranges::count(exchange.player.cleared_tutorials, id) > 0;
        progress.Add(JSONObject::Object({{"tutorial_rsc_id", id}, {"tutorial_done", isDone ? 1 : 0}}));
    }
    exchange.Answer("tutorial_progress", progress);
});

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
