#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/display/Plane.h"

namespace gh {

class Raster;
struct Seen;

// Shows the state of each control on all that lies on it, captions and pictures included, wherever they stand in the
// tree: one that is held gives way and lights up, one that takes no touch is dimmed, and one that is closed for a
// reason (Control::refusal) is dimmed under a lock. An unseen control shows it on what it covers; over other controls
// it only dims them, as its corner is none of theirs.
class ControlFaces {
public:
    void Mark(std::vector<Seen>& sight);
    // To be called after each thing has been painted, with its place in the list.
    void PaintLocksAfter(size_t place, Raster& raster) const;

private:
    struct Lock {
        size_t after;
        Plane plane;
        Rect area, clip;
    };

    std::vector<Lock> locks_;
};

}  // namespace gh
