#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "data/schema/JewelRows.h"
#include "engine/text/JSONRecord.h"

namespace gh {

// The player's choices for raising many jewels at once.
class JewelBatchPowerUpUserDataInfo {
public:
    using Color = Jewel::JEWEL_COLOR;

    // The colour that is raised first, by shape - 1; EMPTY leaves the shape out.
    std::array<Color, Jewel::SHAPE_MAX> optionList{Color::RUBY, Color::RUBY, Color::RUBY,
                                                   Color::RUBY, Color::RUBY, Color::EMPTY};
    std::array<int32_t, 6> levelList{1, 1};                          // 1 raises the jewels of that level, by level - 1.
    Jewel::JEWEL_SHAPE rainbowUseShape = Jewel::JEWEL_SHAPE::HEART;  // The shape that may consume rainbow jewels.

    void Fields(auto&& f) {
        f("JEWEL_BATCH_RAINBOW_USE", rainbowUseShape);
        for (size_t i = 0; i < levelList.size(); ++i) f("JEWEL_BATCH_POWERUP_LV" + std::to_string(i), levelList[i]);
        for (size_t i = 0; i < optionList.size(); ++i) f("JEWEL_SHAPE_" + std::to_string(i), optionList[i]);
    }

    JSONObject GetData() const { return ToJSON(*this); }
    void SetData(JSONRef data) { ReadJSON(data, *this); }
};

}  // namespace gh
