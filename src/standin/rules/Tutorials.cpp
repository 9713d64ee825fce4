// What the player has been taught, and what the lessons have given.

#include "standin/rules/Tutorials.h"

#include <algorithm>
#include <map>

#include "data/schema/QuestRows.h"
#include "features/tutorials/TutorialType.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

struct TutorialGifts {
    static constexpr std::string_view kName = "tutorial gifts";

    std::map<int32_t, int64_t> things;  // The id of each, by tutorial.

    void Fields(auto&& f) { f("things", things); }
};

bool IsCleared(const Player& player, int32_t tutorial) {
    return std::ranges::count(player.cleared_tutorials, tutorial) > 0;
}

// Those that the player still has.
JSONObject GiftsAmong(Player& player, const auto& things) {
    auto ids = JSONObject::Array();
    for (const auto& [tutorial, id] : player.Of<TutorialGifts>().things) {
        if (things.Find(id)) ids.Add(id);
    }
    return ids;
}

const StandInReply listTutorials("QFReqTutorialState", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto progress = JSONObject::Array();
    for (const auto& [id, row] : exchange.tables.tutorial->dic)
        progress.Add(JSONObject::Object({{"tutorial_rsc_id", id}, {"tutorial_done", IsCleared(player, id) ? 1 : 0}}));
    exchange.Answer("tutorial_progress", progress)
        .Answer("tutorial_unit", GiftsAmong(player, player.heroes))
        .Answer("tutorial_rune", GiftsAmong(player, player.runes));
});

// It pays once, whatever the slots.
const StandInReply clearTutorial("QFReqTutorialAction", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const int32_t id = exchange.Number("tutorial_rsc_id", 1, INT32_MAX);
    const Tutorial* row = exchange.tables.tutorial->dic.Find(id);
    Require(row);
    if (!IsCleared(player, id)) {
        player.cleared_tutorials.push_back(id);
        if (row->provision_type > 0) {
            const int64_t thing =
                player.Grant({GoodsType{row->provision_type}, row->provision_quantity, row->provision_id});
            if (thing > 0) player.Of<TutorialGifts>().things[id] = thing;
        }
    }
    exchange.Answer("tutorial_now", id).AnswerGains("tutorial_reward");
});

}  // namespace

bool IsInFirstPlay(const Player& player) {
    return !IsCleared(player, static_cast<int32_t>(TutorialType::NicknameSetting));
}

}  // namespace gh::StandIn
