#pragma once

#include <map>
#include <optional>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
enum class DUNGEON_CATEGORY;
struct Stage;
struct StandInExchange;
}  // namespace gh

namespace gh::StandIn {

// The battle that has been paid for and is not over yet.
struct OpenBattle {
    int32_t stage_id = 0, floor = 0, continues = 0;
    std::vector<Goods> drops;  // Promised for a win.
    JSONObject start;          // What its start was answered, for a client that has missed it.

    void Fields(auto&& f) {
        f("stage_id", stage_id), f("floor", floor), f("continues", continues), f("drops", drops), f("start", start);
    }
};

struct Battles {
    static constexpr std::string_view kName = "battles";

    std::optional<OpenBattle> open;
    int64_t lender = 0;                 // The friend whose hero is borrowed for the next battle.
    std::map<int32_t, int32_t> floors;  // How many are cleared, by dungeon id.

    void Fields(auto&& f) { f("open", open), f("lender", lender), f("floors", floors); }
};

// --- What the rules of all modes share. A start is answered with its enemies first, and then opens the battle; one
// that was left open is lost. A finish closes it, which it can do once, and then pays.

JSONObject WavesBlock(const Player& player, const Stage& stage);
void AnswerEnemies(StandInExchange& exchange, const Stage& stage, std::span<const Goods> drops);  // Its monsters.
// In their place, another player's parties, one to a wave: exchange.AnswerAll(OpponentBlock(rival.player, {8})).
JSONObject OpponentBlock(const Player& opponent, std::initializer_list<int32_t> partyIds);
void OpenBattleOf(StandInExchange& exchange, OpenBattle battle);
OpenBattle CloseBattle(StandInExchange& exchange);
bool IsFighting(Player& player, DUNGEON_CATEGORY kind);
// Whether a battle of this kind goes on over the end of its league, which then waits for it.
bool IsFoughtOver(Player& player, int64_t end, DUNGEON_CATEGORY kind);

// Of all these parties, by stars and levels, also those of their gear. It decides where nobody fights.
int64_t StrengthOf(const Player& owner, std::initializer_list<int32_t> partyIds);

const Stage& StageOf(const GhRSC& tables, int64_t stageId);     // Refuses one that there is not.
int32_t EnemyLevelOf(const GhRSC& tables, const Stage& stage);  // Of its strongest.

}  // namespace gh::StandIn
