#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace gh {

class Raster;
struct Plane;
struct Shade;

// What stands for a picture: a character of the colour font, and maybe a second one as its badge.
struct Sign {
    char32_t main = 0, badge = 0;

    // The characters themselves, or their name in content/signs.txt. An unknown name gives no sign.
    static Sign Of(std::string_view picture);
    // What a picture with a name is called by those who read the screen; empty for characters.
    static std::string_view WordsFor(std::string_view picture);
    explicit operator bool() const { return main != 0; }

    // As large as fits into the rectangle, in its middle.
    void Paint(Raster& raster, const Plane& plane, const Rect& local, const Shade& shade) const;
};

}  // namespace gh
