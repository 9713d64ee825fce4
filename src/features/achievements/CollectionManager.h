#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The event collections and their missions.
class CollectionManager {
public:
    void Clear() { Pending("CollectionManager::Clear"); }
    void UpdateCollection() { Pending("CollectionManager::UpdateCollection"); }
};

}  // namespace gh
