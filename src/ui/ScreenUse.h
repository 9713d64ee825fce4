#pragma once

#include <utility>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

class GameObject;

// What takes up the screen, as rectangles on the plane of the screens. What lies behind a popup's backdrop is left out,
// and so are backdrops themselves, and everything that belongs to a NoticeBand.
struct ScreenUse {
    std::vector<Rect> controls;  // What can be tapped, and lists that can be scrolled.
    std::vector<Rect> texts;     // With the plates on which they stand.
    std::vector<Rect> figures;   // With the labels above them.

    void LookForControls();  // Allocates nothing, once the vector has the room.
    void LookForSights();    // The rest.

    bool IsBehindCover(const GameObject& object) const;  // Of the common interface, when the controls were looked for.
    static Rect OnPlane(const Rect& pixels);

private:
    // How far in front: what a later camera draws comes first, and then the nearer.
    using Depth = std::pair<float, float>;
    Depth cover_;
};

}  // namespace gh
