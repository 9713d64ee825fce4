#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "data/schema/JewelRows.h"
#include "engine/text/JSONRecord.h"

namespace gh {

// The player's choices for raising many jewels at once. A shape or a level that there is none of changes nothing.
class JewelBatchPowerUpUserDataInfo {
public:
    using Color = Jewel::JEWEL_COLOR;
    using Shape = Jewel::JEWEL_SHAPE;

    // The colour that is raised first, by shape - 1; EMPTY leaves the shape out.
    std::array<Color, Jewel::SHAPE_MAX> optionList{Color::RUBY, Color::RUBY, Color::RUBY,
                                                   Color::RUBY, Color::RUBY, Color::EMPTY};
    std::array<int32_t, 6> levelList{1, 1};  // Above 0 the jewels of that level are raised, by level - 1.
    Shape rainbowUseShape = Shape::HEART;    // The shape that may consume rainbow jewels.

    Color GetBatchColorOption(Shape shape) const {
        const size_t index = IndexOf(shape);
        return index < optionList.size() ? optionList[index] : Color::RUBY;
    }
    void SetBatchColorOption(Shape shape, Color color) {
        if (const size_t index = IndexOf(shape); index < optionList.size()) optionList[index] = color;
    }
    bool GetLv(int32_t level) const {
        return level >= 1 && level <= std::ssize(levelList) && levelList[level - 1] == 1;
    }
    void SetLv(int32_t level, int32_t value) {
        if (level >= 1 && level <= std::ssize(levelList)) levelList[level - 1] = value;
    }

    void Fields(auto&& f) {
        f("JEWEL_BATCH_RAINBOW_USE", rainbowUseShape);
        for (size_t i = 0; i < levelList.size(); ++i) f("JEWEL_BATCH_POWERUP_LV" + std::to_string(i), levelList[i]);
        for (size_t i = 0; i < optionList.size(); ++i) f("JEWEL_SHAPE_" + std::to_string(i), optionList[i]);
    }

    JSONObject GetData() const { return ToJSON(*this); }
    void SetData(JSONRef data) { ReadJSON(data, *this); }

private:
    static size_t IndexOf(Shape shape) { return static_cast<size_t>(shape) - 1; }  // Beyond all for NONE.
};

}  // namespace gh
