/*
 * Declares the static tables for pet kinds, the pets needed for levels and preset pets. Kinds and
 * presets have one row per key, whereas the level table has a vector of rows per key. As a visitor
 * goes from a table's Fields into its rows, it gets plain members throughout, without the
 * Protected wrapper.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of pet.
struct Pet {
    int32_t pet_rsc_id = 0;
    int32_t img_id = 0;
    int32_t rarity = 0;
    int32_t purpose = 0;
    int32_t target_attribute = 0;
    int32_t target_class_index = 0;
    int32_t target_option_type = 0;
    int32_t target_option_value = 0;
    int32_t party_option_type = 0;
    int32_t party_option_per_lv = 0;
    int32_t party_option_lv1 = 0;
    // This list and relation_unit_rsc_id are loaded as two separate fields, and nothing here makes
    // their lengths equal. Check both sizes before using one index for the two.
    std::vector<int32_t> relation_skill_lv;
    std::vector<int32_t> relation_unit_rsc_id;

    // Not in the file: the client fills these.
    std::string pet_name;
    // Without a tag in Fields, this text and pet_name are empty after loading until the client
    // sets them.
    std::string pet_skill_detail;

    void Fields(auto& f) {
        f(1, "pet_rsc_id", pet_rsc_id);
        f(2, "img_id", img_id);
        f(3, "rarity", rarity);
        f(4, "purpose", purpose);
        f(5, "target_attribute", target_attribute);
        f(6, "target_class_index", target_class_index);
        f(7, "target_option_type", target_option_type);
        f(8, "target_option_value", target_option_value);
        f(9, "party_option_type", party_option_type);
        f(10, "party_option_per_lv", party_option_per_lv);
        f(11, "party_option_lv1", party_option_lv1);
        f(12, "relation_skill_lv", relation_skill_lv);
        f(13, "relation_unit_rsc_id", relation_unit_rsc_id);
    }
};

struct PetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1097;

    RowMap<int32_t, Pet> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// How many pets one level needs.
struct PetLevelUp {
    int32_t powerup_level = 0;
    int32_t pet_quantity = 0;
    int32_t pet_total_quantity = 0;

    void Fields(auto& f) {
        f(1, "powerup_level", powerup_level);
        f(2, "pet_quantity", pet_quantity);
        f(3, "pet_total_quantity", pet_total_quantity);
    }
};

struct PetLevelUpProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1098;

    // A lookup gives a group of rows, and the wanted one is then found by its powerup_level. The
    // vector index need not equal the level, as no code here sorts the rows or checks for gaps.
    RowMap<int32_t, std::vector<PetLevelUp>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A pet that is handed out at a set level.
struct FixedPetInfo {
    int64_t fixed_pet_id = 0;
    int32_t pet_rsc_id = 0;
    int32_t lv = 0;

    void Fields(auto& f) {
        f(1, "fixed_pet_id", fixed_pet_id);
        f(2, "pet_rsc_id", pet_rsc_id);
        f(3, "lv", lv);
    }
};

struct FixedPetInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1100;

    // Keyed by 64-bit ids like fixed_pet_id, while PetProtocol uses 32-bit ones. To get from a
    // preset to its kind, use the row's pet_rsc_id and not this key.
    RowMap<int64_t, FixedPetInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
