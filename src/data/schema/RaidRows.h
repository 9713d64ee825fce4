/*
 * Holds the static rows for world bosses and world raids: which stage a boss uses, how missions
 * are rewarded, and what a rank earns. Rank rewards and bosses are plain vectors, which a caller
 * has to search, while missions and unit groups are RowMaps with lookup by key. As a visitor walks
 * a table, Fields hands it the container, and the Fields of a row then names the members of that
 * row with their numbers.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// The world boss of one slot of the week.
struct BossRaid {
    int32_t index = 0;  // the slot of the week
    int32_t stage_id = 0;
    int32_t position_rate = 0;

    void Fields(auto& f) {
        f(1, "index", index);
        f(2, "stage_id", stage_id);
        f(3, "position_rate", position_rate);
    }
};

struct BossRaidProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1029;

    // The rows carry their slot in index, and their position in this vector need not match it, so
    // do not use a slot of the week as a subscript.
    std::vector<BossRaid> list;

    // Compare the result with 0 before using it as a stage, since a missing boss is reported by
    // the value and not by an exception.
    int32_t GetStageID(int32_t week_id) const;  // 0 for a slot without a boss.

    void Fields(auto& f) { f(1, "list", list); }
};

// The reward for a range of world boss ranks.
struct RewardRankBossRaid {
    int32_t rsc_id = 0;
    int32_t rank_type = 0;
    int32_t rank_start = 0;
    int32_t rank_end = 0;
    int32_t reward_type = 0;
    int32_t reward_qty = 0;
    int32_t img_id = 0;
    int32_t bonus_id = 0;
    int32_t bonus_img_id = 0;
    int32_t bonus_type = 0;
    int32_t reward_bonus_qty = 0;
    // Not the same column as bonus_id: this one has number 12 and bonus_id has number 8. Both are
    // int32_t, so the compiler will not notice if they are confused.
    int32_t bonus_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "rank_type", rank_type);
        f(3, "rank_start", rank_start);
        f(4, "rank_end", rank_end);
        f(5, "reward_type", reward_type);
        f(6, "reward_qty", reward_qty);
        f(7, "img_id", img_id);
        f(8, "bonus_id", bonus_id);
        f(9, "bonus_img_id", bonus_img_id);
        f(10, "bonus_type", bonus_type);
        f(11, "reward_bonus_qty", reward_bonus_qty);
        f(12, "bonus_rsc_id", bonus_rsc_id);
    }
};

struct RewardRankBossRaidProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1028;

    std::vector<RewardRankBossRaid> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct WorldRaidUnitGroupProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1162;

    // The value is a whole list of numbers, not a row with Fields. Find tells two cases apart:
    // null when the key is missing or has no value, and a pointer to an empty vector when the key
    // has a list with nothing in it.
    RowMap<int32_t, std::vector<int32_t>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

namespace GhRSCProtoBuff {

// The reward of a world raid mission. It has a namespace because the raid's own record bears the same name.
struct WorldRaidMissionInfo {
    int32_t mission_id = 0;
    int32_t reward_type = 0;
    int32_t reward_qty = 0;
    int32_t reward_rsc_id = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    // field_name gets no number, so it stays empty when a row is filled through f alone.
    void Fields(auto& f) {
        f(1, "mission_id", mission_id);
        f(2, "reward_type", reward_type);
        f(3, "reward_qty", reward_qty);
        f(4, "reward_rsc_id", reward_rsc_id);
    }
};

}  // namespace GhRSCProtoBuff

struct WorldRaidMissionInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1168;

    // This table lies outside the inner namespace, so the row type must be qualified; the bare
    // name would not find the struct above.
    RowMap<int32_t, GhRSCProtoBuff::WorldRaidMissionInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The reward for a range of world raid ranks.
struct RewardWorldRaid {
    int32_t rsc_id = 0;
    int32_t rank_type = 0;
    int32_t rank_start = 0;
    int32_t rank_end = 0;
    int32_t reward_type_1 = 0;
    int32_t reward_qty_1 = 0;
    int32_t reward_rsc_id_1 = 0;
    int32_t bonus_img_id = 0;
    int32_t bonus_type_1 = 0;
    int32_t reward_bonus_qty_1 = 0;
    int32_t bonus_rsc_id_1 = 0;
    int32_t bonus_type_2 = 0;
    int32_t reward_bonus_qty_2 = 0;
    int32_t bonus_rsc_id_2 = 0;
    // From the third bonus on, the resource id comes before the type and the amount, whereas the
    // first two bonuses end with it. The numbers follow suit: bonus 2 has type 12, amount 13, id
    // 14, but bonus 3 has id 15, type 16, amount 17. Keep this in mind when copying a group of
    // lines.
    int32_t bonus_rsc_id_3 = 0;
    int32_t bonus_type_3 = 0;
    int32_t reward_bonus_qty_3 = 0;
    int32_t bonus_rsc_id_4 = 0;
    int32_t bonus_type_4 = 0;
    int32_t reward_bonus_qty_4 = 0;
    int32_t bonus_rsc_id_5 = 0;
    int32_t bonus_type_5 = 0;
    int32_t reward_bonus_qty_5 = 0;
    // The second reward comes after all the bonuses, with numbers 24 to 26, far from the first
    // reward with 5 to 7.
    int32_t reward_type_2 = 0;
    int32_t reward_qty_2 = 0;
    int32_t reward_rsc_id_2 = 0;
    int32_t bonus_qty = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "rank_type", rank_type);
        f(3, "rank_start", rank_start);
        f(4, "rank_end", rank_end);
        f(5, "reward_type_1", reward_type_1);
        f(6, "reward_qty_1", reward_qty_1);
        f(7, "reward_rsc_id_1", reward_rsc_id_1);
        f(8, "bonus_img_id", bonus_img_id);
        f(9, "bonus_type_1", bonus_type_1);
        f(10, "reward_bonus_qty_1", reward_bonus_qty_1);
        f(11, "bonus_rsc_id_1", bonus_rsc_id_1);
        f(12, "bonus_type_2", bonus_type_2);
        f(13, "reward_bonus_qty_2", reward_bonus_qty_2);
        f(14, "bonus_rsc_id_2", bonus_rsc_id_2);
        f(15, "bonus_rsc_id_3", bonus_rsc_id_3);
        f(16, "bonus_type_3", bonus_type_3);
        f(17, "reward_bonus_qty_3", reward_bonus_qty_3);
        f(18, "bonus_rsc_id_4", bonus_rsc_id_4);
        f(19, "bonus_type_4", bonus_type_4);
        f(20, "reward_bonus_qty_4", reward_bonus_qty_4);
        f(21, "bonus_rsc_id_5", bonus_rsc_id_5);
        f(22, "bonus_type_5", bonus_type_5);
        f(23, "reward_bonus_qty_5", reward_bonus_qty_5);
        f(24, "reward_type_2", reward_type_2);
        f(25, "reward_qty_2", reward_qty_2);
        f(26, "reward_rsc_id_2", reward_rsc_id_2);
        f(27, "bonus_qty", bonus_qty);
    }
};

struct RewardWorldRaidProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1163;

    std::vector<RewardWorldRaid> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The bonus for a rank within a world raid group.
struct RewardWorldRaidGroup {
    int32_t rank = 0;
    int32_t bonus_scale = 0;

    void Fields(auto& f) {
        f(1, "rank", rank);
        f(2, "bonus_scale", bonus_scale);
    }
};

struct RewardWorldRaidGroupProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1164;

    // Both lists have the same row type, so only their field numbers and names keep them apart.
    std::vector<RewardWorldRaidGroup> rival_group;
    std::vector<RewardWorldRaidGroup> fixed_group;

    // The numbers start at 2 here, while the other tables of raid rows start at 1. Renumbering the
    // lists from 1 would no longer match the data.
    void Fields(auto& f) {
        f(2, "rival_group", rival_group);
        f(3, "fixed_group", fixed_group);
    }
};

}  // namespace gh
