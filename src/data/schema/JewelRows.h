/*
 * Declares the static tables for jewel kinds, preset jewels and jewel costs. A Jewel stores its
 * shape and colour as raw integers that Shape() and Color() cast to enums. The kinds and presets
 * are maps keyed by 32-bit and 64-bit ids, and the costs are a plain list. Visitors go from a
 * table's Fields to those of its rows, where the option values of a Jewel are the one member
 * wrapped in Protected.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of jewel.
struct Jewel {
    enum class JEWEL_SHAPE {
        NONE = 0,
        CIRCLE = 1,
        MARQUISE = 2,
        SQUARE = 3,
        TRIANGLE = 4,
        HEART = 5,
        RAINBOW = 6,
    };

    // The values 4 and 5 are unused, and RAINBOW is 6 as in JEWEL_SHAPE. A loop from 1 to 6 would
    // therefore pass through two numbers that name no colour.
    enum class JEWEL_COLOR { EMPTY = 0, RUBY = 1, SAPPHIRE = 2, EMERALD = 3, RAINBOW = 6 };

    // The highest shape value, not the number of enumerators, which is seven with NONE. An array
    // indexed directly by shape needs SHAPE_MAX + 1 elements.
    static constexpr int SHAPE_MAX = 6;

    int32_t jewel_rsc_id = 0;
    int32_t img_id = 0;
    int32_t shape_type = 0;  // a JEWEL_SHAPE
    int32_t color_type = 0;  // a JEWEL_COLOR
    int32_t option_type = 0;
    std::vector<float> optionValueList;

    // Not in the file: the client fills it.
    std::string field_name;

    // A plain cast without a range check, so a number outside the enum comes back as it is and
    // does not turn into NONE.
    JEWEL_SHAPE Shape() const { return static_cast<JEWEL_SHAPE>(shape_type); }
    JEWEL_COLOR Color() const { return static_cast<JEWEL_COLOR>(color_type); }

    void Fields(auto& f) {
        f(1, "jewel_rsc_id", jewel_rsc_id);
        f(2, "img_id", img_id);
        f(3, "shape_type", shape_type);
        f(4, "color_type", color_type);
        f(5, "option_type", option_type);
        // The whole vector is wrapped once, not value by value, and the visitor has to support
        // Protected for a list of floats.
        f(6, "optionValueList", Protected{optionValueList});
    }
};

struct JewelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1019;

    RowMap<int32_t, Jewel> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A jewel that is handed out with set options.
struct FixedJewelInfo {
    int64_t fixed_jewel_id = 0;
    int32_t jewel_rsc_id = 0;
    int32_t main_option_type = 0;
    // An integer passed plain, unlike the wrapped floats in Jewel::optionValueList.
    int32_t main_option_value = 0;
    int32_t powerup_lv = 0;
    int32_t legend_option = 0;

    void Fields(auto& f) {
        f(1, "fixed_jewel_id", fixed_jewel_id);
        f(2, "jewel_rsc_id", jewel_rsc_id);
        f(3, "main_option_type", main_option_type);
        f(4, "main_option_value", main_option_value);
        f(5, "powerup_lv", powerup_lv);
        f(6, "legend_option", legend_option);
    }
};

struct FixedJewelInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1054;

    RowMap<int64_t, FixedJewelInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The costs of powering up and of removing a jewel.
struct JewelCost {
    int32_t current_quality = 0;
    int32_t powerup_cost = 0;
    int32_t unmount_cost = 0;

    void Fields(auto& f) {
        f(1, "current_quality", current_quality);
        f(2, "powerup_cost", powerup_cost);
        f(3, "unmount_cost", unmount_cost);
    }
};

struct JewelCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1021;

    // There is no lookup by key, so a cost is found by searching on current_quality, and the
    // search must allow for a quality that is not listed.
    std::vector<JewelCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

}  // namespace gh
