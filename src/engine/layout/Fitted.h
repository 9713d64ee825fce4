#pragma once

#include "engine/base/Math.h"

namespace gh {

// What the layout must know of the thing that an object shows.
struct LayoutShape {
    enum class Kind {
        None,
        Panel,  // Without a size of its own it grows around what it holds.
        Label,
        Other,
    };

    Kind kind = Kind::None;
    Vector2 size;
    bool hasOwnSize = false;
    Vector2 anchor;  // Where its object lies on it: -1, 0 or 1 on each axis.
};

// A component of the game that lets a template's layout choose its size. The engine's own need not say so.
class Fitted {
public:
    virtual LayoutShape Shape() const = 0;
    virtual void FitInto(Vector2 size) = 0;
    // What a child that takes the spare room gets of it.
    virtual Vector2 RoomForChild(Vector2 room, Vector2 /*least*/) const { return room; }

protected:
    ~Fitted() = default;
};

}  // namespace gh
