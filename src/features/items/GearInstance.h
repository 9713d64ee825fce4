#pragma once

#include "data/QFElementSO.h"

namespace gh {

// Base of what heroes wear: equipment, jewels, runes and cards.
class GearInstance : public QFElementSO {
public:
    bool isMounted = false;  // Mounted gear takes no slot of its inventory.
    bool isLock = false;     // Kept from being sold or used up. Jewels have no lock.

    bool IsMounted() const { return isMounted; }
};

}  // namespace gh
