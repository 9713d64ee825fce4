#pragma once

#include <cstdint>
#include <memory>

#include "data/QFElement.h"

namespace gh {

class QFUnitInstance;

// One of the nine positions of a party.
class PartySlot : public QFElement {
public:
    int64_t unit_id = 0;  // 0 while it is empty.

    virtual ~PartySlot() = default;
    virtual bool IsExistUnit() const { return unit_id > 0; }
    std::shared_ptr<QFUnitInstance> GetUnit() const;  // Anybody's hero, or one that a friend lends; or none.
};

}  // namespace gh
