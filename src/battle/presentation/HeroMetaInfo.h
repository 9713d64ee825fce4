#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONObject.h"

namespace gh {

// Which auras a model has, 0 being none, and where they sit. An anchor is a path that begins "MODEL/core/".
struct HeroMetaInfo {
    int32_t ef_body_id = 0;
    std::string ef_body_anchor;
    int32_t ef_advanceboss_body_id = 0;
    std::string ef_advanceboss_body_anchor;
    int32_t ef_weapon_1_id = 0;
    std::string ef_weapon_1_anchor;
    int32_t ef_weapon_2_id = 0;
    std::string ef_weapon_2_anchor;
    int32_t ef_bless_id = 0;
    std::string ef_bless_anchor;
    int32_t ef_spine_id = 0;  // 1 when they follow the bones of a skeleton.
    std::string ef_spine_anchor;

    HeroMetaInfo() = default;
    explicit HeroMetaInfo(JSONRef json);
    JSONObject getJSON() const;

    void Fields(auto&& f) {
        f("ef_body_id", ef_body_id);
        f("ef_body_anchor", ef_body_anchor);
        f("ef_advanceboss_body_id", ef_advanceboss_body_id);
        f("ef_advanceboss_body_anchor", ef_advanceboss_body_anchor);
        f("ef_weapon_1_id", ef_weapon_1_id);
        f("ef_weapon_1_anchor", ef_weapon_1_anchor);
        f("ef_weapon_2_id", ef_weapon_2_id);
        f("ef_weapon_2_anchor", ef_weapon_2_anchor);
        f("ef_bless_id", ef_bless_id);
        f("ef_bless_anchor", ef_bless_anchor);
        f("ef_spine_id", ef_spine_id);
        f("ef_spine_anchor", ef_spine_anchor);
    }
};

}  // namespace gh
