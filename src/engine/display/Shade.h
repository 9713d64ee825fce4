#pragma once

#include "engine/base/Math.h"

namespace gh {

class GameObject;
class Material;

// What is done to every colour of a thing that is drawn.
struct Shade {
    Color tint;
    float flash = 0;  // The share of the way to white.

    static Shade Of(const GameObject& object);  // By its pose and those above it.

    Shade With(Color color) const { return {tint * color, flash}; }
    Shade With(const Material& material) const;  // What its tint has beyond neutral becomes a flash.
    Shade Faded(float alpha) const { return With(Color::White().WithAlpha(alpha)); }
    Color operator()(Color color) const;
};

}  // namespace gh
