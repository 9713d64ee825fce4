#pragma once

#include <cstdint>

#include "data/QFElement.h"

namespace gh {

// One of the nine positions of a party.
class PartySlot : public QFElement {
public:
    int64_t unit_id = 0;  // 0 while it is empty.

    virtual ~PartySlot() = default;
    virtual bool IsExistUnit() const { return unit_id > 0; }
};

}  // namespace gh
