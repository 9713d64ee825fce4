#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The state of the card maker.
class CardMakeDB {
public:
    void Clear() { Pending("CardMakeDB::Clear"); }
};

}  // namespace gh
