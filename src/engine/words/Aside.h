#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Marks what is no part of the screen that it stands on: a notice that comes and goes by itself, or a bar that is there
// on all of them. Who reads the screen is told of it first, its controls have the last numbers, and nobody waits for
// it.
//
//     Counters    aside row
class Aside : public Component {
public:
    virtual bool Passes() const { return false; }  // It goes by itself.
};

}  // namespace gh
