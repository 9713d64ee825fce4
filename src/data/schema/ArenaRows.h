/*
 * Describes the arena's rank rewards and daily buffs and the two BeLegend tables as plain rows.
 * Each row type lists its members in Fields, which hands a visitor a number, a name and a
 * reference for each. Each Protocol type wraps the rows of one table and passes on its container
 * the same way, so a visitor can walk from the table down to the single values.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

// The reward for a range of arena ranks.
struct RewardRankArena {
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
    int32_t bonus_rsc_id = 0;
    int32_t bonus_type_2 = 0;
    int32_t reward_bonus_qty_2 = 0;
    int32_t bonus_rsc_id_2 = 0;

    // The cast checks nothing: a number without an enumerator passes through, so a switch over the
    // result needs a default. The bonus types have no such accessor and stay plain numbers.
    QFGoodsType::Type RewardType() const { return static_cast<QFGoodsType::Type>(reward_type); }

    // A member that is not listed here is invisible to the visitor and keeps its default. Numbers
    // must be unique within the struct. The references are mutable, so a visitor may fill the row
    // as well as read it.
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
        f(13, "bonus_type_2", bonus_type_2);
        f(14, "reward_bonus_qty_2", reward_bonus_qty_2);
        f(15, "bonus_rsc_id_2", bonus_rsc_id_2);
    }
};

// The rows are a plain list, so finding the reward of a rank means searching it.
struct RewardRankArenaProtocol : MetaInfo {
    // Each table in this header has a different tag; a new one needs a tag of its own.
    static constexpr int kIncludeTag = 1012;

    std::vector<RewardRankArena> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The arena's buff of one day.
struct ArenaBuffInfo {
    // 0 is a real kind, REDUCE_DMG, so a row whose type was never set cannot be told from one of
    // that kind by this number.
    enum class BUFF_TYPE {
        REDUCE_DMG = 0,
        ATTRIBUTE_ALL = 1,
        ATTRIBUTE_FIRE = 2,
        ATTRIBUTE_WATER = 3,
        ATTRIBUTE_WOOD = 4,
        ATTRIBUTE_LIGHT = 5,
        ATTRIBUTE_DARK = 6,
    };

    int32_t arena_buff_rsc_id = 0;
    int32_t day_index = 0;
    // Kept as a plain number, so a value outside BUFF_TYPE is held unchanged.
    int32_t arena_buff_type = 0;
    int32_t arena_buff_value1 = 0;
    int32_t arena_buff_value2 = 0;
    // Optional, so a missing text can be told from an empty one; test it before use.
    std::optional<std::string> arena_buff_name;
    std::optional<std::string> arena_buff_desc;

    void Fields(auto& f) {
        f(1, "arena_buff_rsc_id", arena_buff_rsc_id);
        f(2, "day_index", day_index);
        f(3, "arena_buff_type", arena_buff_type);
        f(4, "arena_buff_value1", arena_buff_value1);
        f(5, "arena_buff_value2", arena_buff_value2);
        f(6, "arena_buff_name", arena_buff_name);
        f(7, "arena_buff_desc", arena_buff_desc);
    }
};

struct ArenaBuffProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1076;

    // Keyed by number, so one row can be found without a search.
    RowMap<int32_t, ArenaBuffInfo> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct BeLegendPoint {
    int32_t id = 0;
    int32_t point = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "point", point);
    }
};

struct BeLegendPointProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1071;

    RowMap<int32_t, BeLegendPoint> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct BeLegendReward {
    int32_t id = 0;
    int32_t need_point = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "need_point", need_point);
        f(3, "reward_type", reward_type);
        f(4, "reward_rsc_id", reward_rsc_id);
        f(5, "reward_amount", reward_amount);
    }
};

struct BeLegendRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1072;

    // The key alone does not tell which rewards a number of points reaches; need_point is in the
    // row.
    RowMap<int32_t, BeLegendReward> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
