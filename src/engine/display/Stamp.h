#pragma once

#include <vector>

#include "engine/display/Ink.h"

namespace gh {

// A small picture that is drawn at any size. It keeps halved copies of itself, so that it stays smooth when it is
// small.
class Stamp {
public:
    // Row by row from the top, inside a clear border of one pixel that the size leaves out. Four pixels can be read at
    // once from each place.
    struct Level {
        int width = 0, height = 0;
        std::vector<Ink> pixels;

        Level(int columns, int rows) : width(columns), height(rows), pixels((columns + 2) * (rows + 2) + 3) {}
        Ink& At(int x, int y) { return pixels[(y + 1) * (width + 2) + x + 1]; }
    };

    explicit Stamp(Level full);
    static const Stamp& Glow();  // A white light that fades to its edge.

    float Aspect() const;
    const Level& For(float pixelWidth) const;

private:
    std::vector<Level> levels_;
};

}  // namespace gh
