#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "standin/player/Player.h"

namespace gh::StandIn {

struct Person;

inline constexpr int32_t kArenaAttack = 7, kArenaDefence = 8;  // The parties

// How a match has ended for the player, as the client counts it.
enum ArenaOutcome : int32_t { NOT_PLAYED = 0, WON = 1, LOST = 2, DRAWN = 3 };

struct ArenaMatch {
    static constexpr int32_t kMissing = Code::FAILURE_BATTLE_PVP_NOT_EXIST_MATCH_USER;

    int64_t id = 0;  // The opponent's.
    int32_t outcome = NOT_PLAYED;
    int64_t fought = 0;

    void Fields(auto&& f) { f("id", id), f("outcome", outcome), f("fought", fought); }
};

// On the player's defence.
struct ArenaAttack {
    static constexpr int32_t kMissing = Code::FAILURE_BATTLE_PVP_INCORRECT_REVENGE_USER;

    int64_t id = 0, attacker = 0;
    int32_t outcome = LOST;  // For the player, as is the next.
    int32_t revenge = NOT_PLAYED;
    int64_t time = 0;

    void Fields(auto&& f) {
        f("id", id), f("attacker", attacker), f("outcome", outcome), f("revenge", revenge), f("time", time);
    }
};

// A rule of the arena for some time.
struct ArenaRuleEvent {
    int32_t id = 0, type = 0;     // an ArenaInfo::RuleEventType
    int32_t value = 0;            // The limit of mythology heroes.
    std::vector<int32_t> barred;  // Kinds, or grades.
    int64_t start = 0, finish = 0;

    void Fields(auto&& f) {
        f("id", id), f("type", type), f("value", value), f("barred", barred), f("start", start), f("finish", finish);
    }
};

struct ArenaStanding {
    int32_t score = 0, place = 0, grade = 0;

    void Fields(auto&& f) { f("score", score), f("place", place), f("grade", grade); }
};

struct Arena {
    static constexpr std::string_view kName = "arena";

    int64_t league = 0;  // When the one began that the score belongs to.
    int32_t score = 0;
    bool has_fought = false;             // In this league.
    ArenaStanding last;                  // In the league before.
    std::vector<ArenaStanding> rewards;  // The leagues whose reward waits, oldest first.
    Belongings<ArenaMatch> matches;
    int64_t drawn = 0;                  // When these opponents were.
    int32_t bonus_for_wins = 0;         // Has been paid, but the player has not been told.
    Belongings<ArenaAttack> attacks;    // The last comes first.
    int64_t opponent = 0, revenge = 0;  // Of the battle that was begun last; revenge names the attack.
    std::vector<ArenaRuleEvent> events;

    void Fields(auto&& f) {
        f("league", league), f("score", score), f("has_fought", has_fought), f("last", last), f("rewards", rewards);
        f("matches", matches), f("drawn", drawn), f("bonus_for_wins", bonus_for_wins), f("attacks", attacks);
        f("opponent", opponent), f("revenge", revenge), f("events", events);
    }
};

// The record of this league: when a new one has begun, the last one has been settled.
Arena& ArenaOf(Player& player);
void LoseLeftMatch(Player& player);  // The one that was going on when the game was closed.

// --- What is told of anybody (ArenaPeople.cpp)

JSONObject StandingBlock(const ArenaStanding& standing);         // "rank", "group" and "score"
JSONObject DefendersBlock(const Player& owner);                  // The looks of those who defend.
ArenaStanding StandingWith(const GhRSC& tables, int32_t score);  // Of the player.
// Of another, beside a player with that score.
ArenaStanding StandingOf(const Person& person, int32_t playersScore);

}  // namespace gh::StandIn
