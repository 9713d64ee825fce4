#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct SecretDungeonUnit;
struct StandInExchange;
}  // namespace gh

namespace gh::StandIn {

// A boss whom the player fights together with others until it closes.
struct SecretStage {
    static constexpr int32_t kMissing = Code::FAILURE_SECRET_STAGE_WRONG_STAGE_ID;

    struct Attack {
        int64_t time = 0, damage = 0;
        void Fields(auto&& f) { f("time", time), f("damage", damage); }
    };

    int64_t id = 0;
    int64_t owner = 0;  // The friend who has found it; 0 for the player.
    int32_t boss = 0;
    int64_t opened = 0, closes = 0;
    std::vector<int32_t> mission_heroes;
    std::vector<int64_t> helpers;  // Who attacks it besides, each at some time of their own.

    // --- The player's part
    std::vector<Attack> attacks;
    std::vector<int64_t> heroes;  // The party that was chosen last.
    int64_t pet = 0;
    int64_t power = 10'000;  // The battle power of that party, which older records do not tell.
    int64_t rewarded = 0;    // When.
    int64_t away = 0;        // The reward waits so much longer.

    bool IsUnpaid() const { return !attacks.empty() && rewarded == 0; }
    int64_t RewardLimit() const { return closes + 2 * 24 * 60 * 60 + away; }  // Then it is forgotten.

    void Fields(auto&& f) {
        f("id", id), f("owner", owner), f("boss", boss), f("opened", opened), f("closes", closes);
        f("mission_heroes", mission_heroes), f("helpers", helpers), f("attacks", attacks), f("heroes", heroes);
        f("pet", pet), f("power", power), f("rewarded", rewarded), f("away", away);
    }
};

struct SecretDungeons {
    static constexpr std::string_view kName = "secret_dungeons";

    Belongings<SecretStage> stages, events;
    int64_t friends_pause = 0;  // Until then they find no other, even if the player parts from the finder.

    void Fields(auto&& f) { f("stages", stages), f("events", events), f("friends_pause", friends_pause); }
};

// After a win in the story: the boss whom the player has found, or 0.
int32_t FindSecretDungeon(StandInExchange& exchange);

// --- What ordinary dungeons and those of events share (SecretFights.cpp)

struct SecretBlow {
    int64_t time = 0, user = 0, damage = 0;
};

// How a fight stands at the moment of the request.
struct SecretFight {
    int64_t hitPoints = 0, dealt = 0;
    int64_t closes = 0;                 // With the last blow, if not before.
    std::map<int64_t, int64_t> damage;  // Of each who has attacked.

    SecretFight(const SecretStage& stage, int64_t hitPoints, std::vector<SecretBlow> blows, int64_t now);
    int64_t Left() const { return hitPoints - dealt; }
    bool IsWon() const { return Left() == 0; }
    int32_t RankOf(int64_t user) const;  // 0 for who has not attacked.
};

const SecretDungeonUnit& SecretBossRow(const GhRSC& tables, int32_t boss);
JSONObject SecretStageBlock(const Player& player, const SecretStage& stage, const SecretFight& fight);
JSONObject SecretPartBlock(const Player& player, const SecretStage& stage, const SecretFight& fight);  // The player's.
void ChooseSecretParty(StandInExchange& exchange, SecretStage& stage, bool mustRest);
// Adds an attack of the party, with a bonus in percent, and answers its damage.
void AttackSecretBoss(StandInExchange& exchange, SecretStage& stage, const SecretFight& before, int32_t bonus);
void RequireSecretReward(const Player& player, const SecretStage& stage, const SecretFight& fight);

}  // namespace gh::StandIn
