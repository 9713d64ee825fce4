/*
 * Declares the guild battle tables of the static data: stages, rank rewards and one set of general
 * settings. A row struct holds plain int32_t values, while a table struct derives from MetaInfo
 * and holds its rows as a list, or as a map from an int32_t key to a vector of rows. A visitor f
 * enters at the table's Fields, gets the container under tag 1 and reaches the rows through their
 * own Fields. Members are passed as non-const references, so one list serves both for filling an
 * object and for writing it out.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

struct GuildBattleStageInfo {
    int32_t guild_battle_stage_index = 0;
    int32_t stage_id = 0;
    int32_t open_condition = 0;
    int32_t flag_count = 0;
    int32_t defence_count = 0;
    int32_t wave1_score = 0;
    int32_t wave2_score = 0;
    int32_t wave3_score = 0;

    // The number is what ties a member to its place in the data, so reordering or renaming a C++
    // member is harmless to stored data, but changing its number is not.
    void Fields(auto& f) {
        f(1, "guild_battle_stage_index", guild_battle_stage_index);
        f(2, "stage_id", stage_id);
        f(3, "open_condition", open_condition);
        f(4, "flag_count", flag_count);
        f(5, "defence_count", defence_count);
        f(6, "wave1_score", wave1_score);
        f(7, "wave2_score", wave2_score);
        f(8, "wave3_score", wave3_score);
    }
};

struct GuildBattleStageProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1077;

    std::vector<GuildBattleStageInfo> list;

    // Tag 1 does not clash with kVersionTag, which is also 1: the table's own fields sit one level
    // deeper, under kIncludeTag, while the version follows beside them.
    void Fields(auto& f) { f(1, "list", list); }
};

struct RewardRankGuildBattle {
    int32_t rsc_id = 0;
    int32_t rank_type = 0;
    int32_t rank_start = 0;
    int32_t rank_end = 0;
    int32_t reward_type = 0;
    int32_t reward_qty = 0;
    int32_t bonus_type = 0;
    int32_t reward_bonus_qty = 0;
    int32_t bonus_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "rank_type", rank_type);
        f(3, "rank_start", rank_start);
        f(4, "rank_end", rank_end);
        f(5, "reward_type", reward_type);
        f(6, "reward_qty", reward_qty);
        f(7, "bonus_type", bonus_type);
        f(8, "reward_bonus_qty", reward_bonus_qty);
        f(9, "bonus_rsc_id", bonus_rsc_id);
    }
};

struct RewardRankGuildBattleProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1078;

    std::vector<RewardRankGuildBattle> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// Has the same members as RewardRankGuildBattle except rsc_id, so the tags here are one lower:
// reward_type is 4 here and 5 there. The two layouts cannot stand in for each other.
struct GuildBattleRankReward {
    int32_t rank_type = 0;
    int32_t rank_start = 0;
    int32_t rank_end = 0;
    int32_t reward_type = 0;
    int32_t reward_qty = 0;
    int32_t bonus_type = 0;
    int32_t reward_bonus_qty = 0;
    int32_t bonus_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "rank_type", rank_type);
        f(2, "rank_start", rank_start);
        f(3, "rank_end", rank_end);
        f(4, "reward_type", reward_type);
        f(5, "reward_qty", reward_qty);
        f(6, "bonus_type", bonus_type);
        f(7, "reward_bonus_qty", reward_bonus_qty);
        f(8, "bonus_rsc_id", bonus_rsc_id);
    }
};

struct GuildBattleRankRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1087;

    // One key leads to a whole vector of rows, so finding a reward takes two steps: look up the
    // key, then search the vector by its rank fields.
    RowMap<int32_t, std::vector<GuildBattleRankReward>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct GuildBattleInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1088;

    int32_t guild_battle_dispatch_reward = 0;
    int32_t guild_battle_gold_league_winning_flag = 0;
    int32_t guild_battle_silver_league_winning_flag = 0;
    int32_t guild_battle_bronze_league_winning_flag = 0;
    int32_t guild_battle_reward_share_info = 0;
    int32_t guild_battle_initial_attack_point = 0;
    int32_t guild_battle_dispatch_refresh_time = 0;
    int32_t guild_battle_platium_league_winning_flag = 0;

    void Fields(auto& f) {
        f(1, "guild_battle_dispatch_reward", guild_battle_dispatch_reward);
        f(2, "guild_battle_gold_league_winning_flag", guild_battle_gold_league_winning_flag);
        f(3, "guild_battle_silver_league_winning_flag", guild_battle_silver_league_winning_flag);
        f(4, "guild_battle_bronze_league_winning_flag", guild_battle_bronze_league_winning_flag);
        f(5, "guild_battle_reward_share_info", guild_battle_reward_share_info);
        // The tags jump from 5 to 7, so a tag cannot be found by counting members: this is the
        // sixth one and its tag is 7.
        f(7, "guild_battle_initial_attack_point", guild_battle_initial_attack_point);
        f(8, "guild_battle_dispatch_refresh_time", guild_battle_dispatch_refresh_time);
        f(9, "guild_battle_platium_league_winning_flag", guild_battle_platium_league_winning_flag);
    }
};

// Adds position_index to the members of GuildBattleStageInfo. It takes tag 2, which moves the
// later ones up by one: wave1_score is 7 here and 6 there.
struct GuildBattleUniStageInfo {
    int32_t guild_battle_stage_index = 0;
    int32_t position_index = 0;
    int32_t stage_id = 0;
    int32_t open_condition = 0;
    int32_t flag_count = 0;
    int32_t defence_count = 0;
    int32_t wave1_score = 0;
    int32_t wave2_score = 0;
    int32_t wave3_score = 0;

    void Fields(auto& f) {
        f(1, "guild_battle_stage_index", guild_battle_stage_index);
        f(2, "position_index", position_index);
        f(3, "stage_id", stage_id);
        f(4, "open_condition", open_condition);
        f(5, "flag_count", flag_count);
        f(6, "defence_count", defence_count);
        f(7, "wave1_score", wave1_score);
        f(8, "wave2_score", wave2_score);
        f(9, "wave3_score", wave3_score);
    }
};

struct GuildBattleUniStageProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1092;

    RowMap<int32_t, std::vector<GuildBattleUniStageInfo>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
