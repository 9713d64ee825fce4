#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of rune.
struct Rune {
    enum class RUNE_RARITY { NONE = 0, HIGH = 1, RARITY = 2, LEGEND = 3, GOD = 4 };

    int32_t rune_rsc_id = 0;
    int32_t img_id = 0;
    uint8_t potential_option_count = 0;
    int32_t potential_option_type = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    void Fields(auto& f) {
        f(1, "rune_rsc_id", rune_rsc_id);
        f(2, "img_id", img_id);
        f(3, "potential_option_count", potential_option_count);
        f(4, "potential_option_type", potential_option_type);
    }
};

struct RuneProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1112;

    RowMap<int32_t, Rune> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A rune that is handed out with set options.
struct FixedRuneInfo {
    int64_t fixed_rune_id = 0;
    int32_t rune_rsc_id = 0;
    int32_t experience = 0;
    int32_t powerup_lv = 0;
    int32_t rarity = 0;
    int32_t blessing1_type = 0;
    int32_t blessing1_capacity = 0;
    int32_t curse1_type = 0;
    int32_t curse1_capacity = 0;

    void Fields(auto& f) {
        f(1, "fixed_rune_id", fixed_rune_id);
        f(2, "rune_rsc_id", rune_rsc_id);
        f(3, "experience", experience);
        f(4, "powerup_lv", powerup_lv);
        f(5, "rarity", rarity);
        f(6, "blessing1_type", blessing1_type);
        f(7, "blessing1_capacity", blessing1_capacity);
        f(8, "curse1_type", curse1_type);
        f(9, "curse1_capacity", curse1_capacity);
    }
};

struct FixedRuneInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1123;

    RowMap<int64_t, FixedRuneInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct UnitRuneSpaceOpenCondition {
    int32_t idx = 0;
    int32_t material_unit_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "idx", idx);
        f(2, "material_unit_rsc_id", material_unit_rsc_id);
    }
};

// What opening a hero's rune spaces demands.
struct UnitRuneSpaceOpenInfo {
    std::vector<UnitRuneSpaceOpenCondition> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct UnitRuneSpaceOpenProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1110;

    RowMap<int32_t, UnitRuneSpaceOpenInfo> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// How many rune spaces a hero of this grade and purpose has.
struct UnitRuneSpaceCountInfo {
    int32_t unit_quality = 0;
    int32_t unit_purpose = 0;
    int32_t space_count = 0;

    void Fields(auto& f) {
        f(1, "unit_quality", unit_quality);
        f(2, "unit_purpose", unit_purpose);
        f(3, "space_count", space_count);
    }
};

struct UnitRuneSpaceCountProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1111;

    std::vector<UnitRuneSpaceCountInfo> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// An option of a rune: one skill for each level.
struct RuneOption {
    enum class CATEGORY { NONE = 0, ATK = 1, DEF = 2, DEBUFF = 3 };

    int32_t option_id = 0;
    int32_t option_category = 0;
    std::vector<int32_t> skill_id_list_by_lv;
    uint8_t option_detail = 0;

    void Fields(auto& f) {
        f(1, "option_id", option_id);
        f(2, "option_category", option_category);
        f(3, "skill_id_list_by_lv", skill_id_list_by_lv);
        f(4, "option_detail", option_detail);
    }
};

struct RuneOptionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1113;

    RowMap<int32_t, RuneOption> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A potential option of a rune: one skill for each level.
struct RunePotentialOption {
    int32_t option_id = 0;
    std::vector<int32_t> skill_id_list_by_lv;

    void Fields(auto& f) {
        f(1, "option_id", option_id);
        f(2, "skill_id_list_by_lv", skill_id_list_by_lv);
    }
};

struct RunePotentialOptionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1114;

    RowMap<int32_t, RunePotentialOption> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// What a rune sells for.
struct RuneSellCost {
    int32_t rarity = 0;
    int32_t powerup_lv = 0;
    int32_t asset_type = 0;
    int32_t asset_cost = 0;

    void Fields(auto& f) {
        f(1, "rarity", rarity);
        f(2, "powerup_lv", powerup_lv);
        f(3, "asset_type", asset_type);
        f(4, "asset_cost", asset_cost);
    }
};

struct RuneSellCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1115;

    std::vector<RuneSellCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The cost of taking a rune off.
struct RuneUndressCost {
    int32_t rarity = 0;
    int32_t asset_type = 0;
    int32_t asset_cost = 0;

    void Fields(auto& f) {
        f(1, "rarity", rarity);
        f(2, "asset_type", asset_type);
        f(3, "asset_cost", asset_cost);
    }
};

struct RuneUndressCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1116;

    std::vector<RuneUndressCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The experience that a rune level needs.
struct RunePowerUpLevel {
    int32_t experience = 0;
    int32_t total_experience = 0;

    void Fields(auto& f) {
        f(1, "experience", experience);
        f(2, "total_experience", total_experience);
    }
};

struct RunePowerUpLevelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1117;

    RowMap<int32_t, RunePowerUpLevel> dic;
    int32_t maxLevel = 0;

    void Fields(auto& f) {
        f(1, "dic", dic);
        f(2, "maxLevel", maxLevel);
    }
};

// What a rune is worth as power-up material.
struct RunePowerUpMaterial {
    int32_t powerup_level = 0;
    int32_t material_experience = 0;
    int32_t powerup_cost = 0;

    void Fields(auto& f) {
        f(1, "powerup_level", powerup_level);
        f(2, "material_experience", material_experience);
        f(3, "powerup_cost", powerup_cost);
    }
};

struct RunePowerUpMaterialProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1118;

    RowMap<int32_t, std::vector<RunePowerUpMaterial>> dic;  // by rarity

    // Both are 0 for a rarity or level that the table lacks.
    int32_t GetEexperience(int32_t rarity, int32_t powerup_level) const;
    int32_t GetPowerUpCost(int32_t rarity, int32_t powerup_level) const;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The chance of upgrading a rune of this level.
struct RuneUpgradeRate {
    int32_t powerup_level = 0;
    int32_t upgrade_rate = 0;

    void Fields(auto& f) {
        f(1, "powerup_level", powerup_level);
        f(2, "upgrade_rate", upgrade_rate);
    }
};

struct RuneUpgradeRateProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1119;

    RowMap<int32_t, std::vector<RuneUpgradeRate>> dic;  // by rarity

    int32_t GetRate(int32_t rarity, int32_t powerup_level) const;  // 0 for a rarity or level that the table lacks.

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct RunePowerUpStoneInfo {
    int32_t bless_rate = 0;
    int32_t bless_stone_rate = 0;
    int32_t type = 0;
    int32_t cost = 0;

    void Fields(auto& f) {
        f(1, "bless_rate", bless_rate);
        f(2, "bless_stone_rate", bless_stone_rate);
        f(3, "type", type);
        f(4, "cost", cost);
    }
};

struct RunePowerUpStoneInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1124;

    RowMap<int32_t, RunePowerUpStoneInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
