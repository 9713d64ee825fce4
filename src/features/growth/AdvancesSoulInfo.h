#pragma once

#include "engine/base/Pending.h"

namespace gh {

// How many souls of each kind the player owns.
class AdvancesSoulInfo {
public:
    void Clear() { Pending("AdvancesSoulInfo::Clear"); }
};

}  // namespace gh
