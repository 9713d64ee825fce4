#pragma once

#include <optional>

#include "engine/base/Math.h"

namespace gh {

struct TemplateWord;

enum class PlateShape { Box, Ellipse, Ring, Triangle, Glow };

// How a sprite's plate is drawn:  shape=ellipse corner=12 color2=#203050 rim=#FFD040 rimWidth=3 shadow=8
// A sprite that says nothing of this is the usual panel.
struct PlateLook {
    PlateShape shape = PlateShape::Box;
    float corner = 0;                 // The radius of a box's corners.
    std::optional<Color> lowerColor;  // At the lower edge; the sprite's colour is then that of the upper one.
    Color rim = Color::Clear();
    float rimWidth = 2;
    float shadow = 0;  // How far its soft shadow reaches.

    // Takes the word if it is one of a look, which it makes when there is none.
    static bool ReadWord(const TemplateWord& word, std::optional<PlateLook>& look);
};

}  // namespace gh
