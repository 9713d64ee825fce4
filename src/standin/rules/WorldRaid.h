#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string_view>
#include <vector>

#include "standin/player/Player.h"

namespace gh {
struct RewardWorldRaid;
struct Stage;
struct StandInExchange;
}  // namespace gh

namespace gh::StandIn {

struct Person;

struct RaidBattle {
    int64_t day = 0;
    int32_t score = 0, waves = 0;
    std::vector<int32_t> missions;  // The waves whose missions it has cleared.
    JSONObject party;               // Who fought, as the group may read it.

    void Fields(auto&& f) {
        f("day", day), f("score", score), f("waves", waves), f("missions", missions), f("party", party);
    }
};

struct RaidResult {
    int32_t group_rank = 0, rank = 0, reward_type = 0;  // The rank within the group.

    void Fields(auto&& f) { f("group_rank", group_rank), f("rank", rank), f("reward_type", reward_type); }
};

// The player's part in the world raid.
struct WorldRaid {
    static constexpr std::string_view kName = "world raid";

    int64_t week = 0;  // Any moment of the one that the battles belong to.
    std::vector<RaidBattle> battles;
    int32_t reward_type = 0;  // a WorldRaidUserInfo::REWARD_TYPE
    bool hides_parties = false;
    int32_t won = 0;                 // The raids in which the player's group was the first.
    std::optional<RaidResult> owed;  // For the last raid. The next one opens once it has been paid.

    void Fields(auto&& f) {
        f("week", week), f("battles", battles), f("reward_type", reward_type), f("hides_parties", hides_parties);
        f("won", won), f("owed", owed);
    }

    int64_t MomentAt(int64_t now) const;  // Or the last one of its raid, once that is over.
    int32_t BestScore() const;
    std::set<int32_t> ClearedMissions() const;  // By wave.
};

// The record of this week: when a new one has begun, the last one has been settled.
WorldRaid& RaidOf(StandInExchange& exchange);

const Stage& RaidStage(const GhRSC& tables);
std::map<int32_t, int32_t> RaidMissions(const Stage& stage);  // By wave.

// --- The groups (RaidGroups.cpp). Each has ten members from all servers, and in one the player stands.

struct RaidMember {
    const Person* person;  // None for the player.
    int32_t score;         // The best battle's.
};

struct RaidGroup {
    int64_t id = 0;
    std::vector<RaidMember> members;  // The best first.
    int32_t score = 0;
};

constexpr int64_t kPlayersGroup = 3;

std::vector<RaidGroup> RaidGroupsAt(StandInExchange& exchange, const WorldRaid& record,
                                    int64_t now);  // The best first.
int32_t PlaceIn(const std::vector<RaidGroup>& groups, int64_t id);
const RewardWorldRaid& RaidGradeOf(const GhRSC& tables, int32_t groupRank);
JSONObject RaidPartyLog(const Player& owner, int32_t partyId);  // The blocks of a battle's party.

}  // namespace gh::StandIn
