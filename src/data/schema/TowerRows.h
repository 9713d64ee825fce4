/*
 * Declares the tower's data: floor rewards, random party slots and the cost of redrawing heroes.
 * The rows are plain numbers that Fields hands to a visitor under fixed field numbers, and the
 * tables around them derive from MetaInfo and are told apart by their tags. Rewards are grouped in
 * lists under a key, slots form one list, and redraw costs fill two maps.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// The rewards of one tower floor.
struct TowerReward {
    int32_t dungeon_id = 0;
    int32_t stage_id = 0;
    // A row has room for four rewards, laid out flat: one without a suffix and then _1, _2 and _3.
    // Each is a type, a quantity and an id.
    int32_t reward_type = 0;
    int32_t reward_qty = 0;
    int32_t reward_id = 0;
    int32_t reward_type_1 = 0;
    int32_t reward_qty_1 = 0;
    int32_t reward_id_1 = 0;
    int32_t reward_type_2 = 0;
    int32_t reward_qty_2 = 0;
    int32_t reward_id_2 = 0;
    int32_t reward_type_3 = 0;
    int32_t reward_qty_3 = 0;
    int32_t reward_id_3 = 0;

    // The rewards start at the numbers 3, 6, 9 and 12, each with type, quantity and id in that
    // order. The reward with suffix _2 therefore has 9, 10 and 11.
    void Fields(auto& f) {
        f(1, "dungeon_id", dungeon_id);
        f(2, "stage_id", stage_id);
        f(3, "reward_type", reward_type);
        f(4, "reward_qty", reward_qty);
        f(5, "reward_id", reward_id);
        f(6, "reward_type_1", reward_type_1);
        f(7, "reward_qty_1", reward_qty_1);
        f(8, "reward_id_1", reward_id_1);
        f(9, "reward_type_2", reward_type_2);
        f(10, "reward_qty_2", reward_qty_2);
        f(11, "reward_id_2", reward_id_2);
        f(12, "reward_type_3", reward_type_3);
        f(13, "reward_qty_3", reward_qty_3);
        f(14, "reward_id_3", reward_id_3);
    }
};

struct TowerRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1085;

    // A key may hold several rows, and a row names its own dungeon and stage, so reading the first
    // row alone can miss rewards.
    RowMap<int32_t, std::vector<TowerReward>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// What a randomly filled slot of the tower party may hold.
struct TowerUnitRandomSlot {
    int32_t slot = 0;
    int32_t quality = 0;
    int32_t level = 0;
    int32_t class_index = 0;
    int32_t purpose = 0;
    int32_t slot_index = 0;
    int32_t check_empty_slot = 0;

    void Fields(auto& f) {
        f(1, "slot", slot);
        f(2, "quality", quality);
        f(3, "level", level);
        f(4, "class_index", class_index);
        f(5, "purpose", purpose);
        f(6, "slot_index", slot_index);
        f(7, "check_empty_slot", check_empty_slot);
    }
};

struct TowerUnitRandomSlotInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1134;

    // Rows are reached by position or by search. The slot number is a member of the row and need
    // not equal its position.
    std::vector<TowerUnitRandomSlot> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The cost of drawing the tower's heroes anew.
struct TowerUnitResetCost {
    int32_t goods_type = 0;
    int32_t goods_rsc_id = 0;
    int32_t goods_amount = 0;

    void Fields(auto& f) {
        f(1, "goods_type", goods_type);
        f(2, "goods_rsc_id", goods_rsc_id);
        f(3, "goods_amount", goods_amount);
    }
};

struct TowerUnitResetCostInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1135;

    RowMap<int32_t, TowerUnitResetCost> dic;
    // Shares its row type with dic, so one MapEntry type in AllTypes serves both. Only the field
    // numbers 1 and 2 keep the two maps apart in the data.
    RowMap<int32_t, TowerUnitResetCost> dic_unit;

    void Fields(auto& f) {
        f(1, "dic", dic);
        f(2, "dic_unit", dic_unit);
    }
};

}  // namespace gh
