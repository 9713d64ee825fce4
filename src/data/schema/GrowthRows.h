/*
 * Defines the rows behind the hero growth tables of GhRSC, in two layers. The outer structs derive
 * from MetaInfo, carry a tag and wrap a single container, while the row structs inside are plain
 * data without base or tag. A visitor walks down through the Fields functions, for example from
 * UnitLevelProtocol to its list and on to the total_experience of each UnitLevel. Numbers are
 * local to a struct, so the number 1 means something different at each level.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// An experience curve of heroes.
struct UnitLevel {
    // Stays empty unless the visitor fills it, so check the size before indexing.
    std::vector<int32_t> total_experience;

    void Fields(auto& f) { f(1, "total_experience", total_experience); }
};

struct UnitLevelProtocol : MetaInfo {
    // This is 1000 plus the table's number in GhRSC, 5, but the rule does not last: unit_seal_info
    // is number 73 with the tag 1080, and advances_soul_box is 164 with 1172. Copy tags, never
    // derive them.
    static constexpr int kIncludeTag = 1005;

    std::vector<UnitLevel> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// Costs of powering a hero up.
struct UnitCostPowerup {
    std::vector<int32_t> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct UnitPowerupCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1006;

    // Each element wraps a list of its own, so one cost takes two indices: first the element here,
    // then the position in its list.
    std::vector<UnitCostPowerup> unitCostPowerupList;

    void Fields(auto& f) { f(1, "unitCostPowerupList", unitCostPowerupList); }
};

// Success rates of powering a hero up.
struct UnitPowerupRate {
    std::vector<int32_t> sub;
    // Numbers start at 0, so a value that the visitor never sets looks the same as a stored 0.
    int32_t gap = 0;
    int32_t rate = 0;

    void Fields(auto& f) {
        f(1, "sub", sub);
        f(2, "gap", gap);
        f(3, "rate", rate);
    }
};

struct UnitPowerupRateProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1007;

    std::vector<UnitPowerupRate> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The cost of evolving a hero.
struct UnitEvolutionCost {
    int32_t nFix = 0;
    int32_t nRandom = 0;

    void Fields(auto& f) {
        f(1, "nFix", nFix);
        f(2, "nRandom", nRandom);
    }
};

struct UnitEvolutionCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1037;

    std::vector<UnitEvolutionCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct UnitBreakOutCostCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1038;

    // There is no row struct here: the costs are bare numbers, and the position in the list is
    // their only key.
    std::vector<int32_t> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct UnitBlessCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1082;

    std::vector<int32_t> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The cost and the result of sealing a hero.
struct UnitSealInfo {
    int32_t seal_cost_crystal = 0;
    int32_t seal_cost_diamond = 0;
    int32_t seal_result_type = 0;
    int32_t seal_result_rsc_id = 0;
    int32_t seal_result_initial_quantity = 0;

    void Fields(auto& f) {
        f(1, "seal_cost_crystal", seal_cost_crystal);
        f(2, "seal_cost_diamond", seal_cost_diamond);
        f(3, "seal_result_type", seal_result_type);
        f(4, "seal_result_rsc_id", seal_result_rsc_id);
        f(5, "seal_result_initial_quantity", seal_result_initial_quantity);
    }
};

struct UnitSealProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1080;

    // UnitSealInfo does not repeat the key, so code that passes a row on must pass the key along
    // with it.
    RowMap<int32_t, UnitSealInfo> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The points that a hero of this grade and purpose is worth.
struct UnitMazePoint {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t gacha_hero_point = 0;
    int32_t bless = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "gacha_hero_point", gacha_hero_point);
        f(5, "bless", bless);
    }
};

struct UnitMazePointProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1140;

    // A list, not a map, although the rows have an id. Finding the row for a grade and purpose
    // means searching, and nothing here keeps that pair unique.
    std::vector<UnitMazePoint> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// A soul, the material of advancement.
struct AdvancesSoul {
    int32_t rsc_id = 0;
    int32_t img_id = 0;
    int32_t rarity = 0;
    int32_t index = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    // Leaves out field_name, so a walk neither fills nor reports it.
    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "img_id", img_id);
        f(3, "rarity", rarity);
        f(4, "index", index);
    }
};

struct AdvancesSoulProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1137;

    RowMap<int32_t, AdvancesSoul> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct AdvancesConditionInfo {
    int32_t condition_type = 0;
    int32_t condition_rsc_id = 0;
    int32_t condition_amount = 0;

    void Fields(auto& f) {
        f(1, "condition_type", condition_type);
        f(2, "condition_rsc_id", condition_rsc_id);
        f(3, "condition_amount", condition_amount);
    }
};

// What one step of a hero's advancement demands.
struct AdvancesCondition {
    int32_t rsc_id = 0;
    int32_t initial_quality = 0;
    int32_t step = 0;
    // Gold is held apart in gold_amount, so this list alone is not the full demand of a step.
    std::vector<AdvancesConditionInfo> condition_list;
    int32_t gold_amount = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "initial_quality", initial_quality);
        f(3, "step", step);
        f(4, "condition_list", condition_list);
        f(5, "gold_amount", gold_amount);
    }
};

struct AdvancesConditionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1138;

    // One key leads to several rows, one vector of conditions. Nothing here sorts them, so go by
    // the step field and not by the position.
    RowMap<int32_t, std::vector<AdvancesCondition>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// What souls can be exchanged for.
struct AdvancesSoulExchange {
    int32_t rsc_id = 0;
    int32_t advances_soul_amount = 0;
    int32_t reward_amount_min = 0;
    int32_t reward_amount_max = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "advances_soul_amount", advances_soul_amount);
        f(3, "reward_amount_min", reward_amount_min);
        f(4, "reward_amount_max", reward_amount_max);
    }
};

struct AdvancesSoulExchangeProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1139;

    RowMap<int32_t, AdvancesSoulExchange> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A box of souls.
struct AdvancesSoulBox {
    int32_t advances_soul_box_rsc_id = 0;
    int32_t img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;

    void Fields(auto& f) {
        f(1, "advances_soul_box_rsc_id", advances_soul_box_rsc_id);
        f(2, "img_id", img_id);
    }
};

struct AdvancesSoulBoxProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1172;

    // Called tDic where the other maps here are called dic. The visitor receives that name too, so
    // generic code cannot count on dic.
    RowMap<int32_t, AdvancesSoulBox> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
