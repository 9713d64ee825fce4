#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include <string>
#include "engine/base/Pending.h"

namespace gh {

class QFUnitInstance;

// The event collections and their missions.
class CollectionManager {
public:
    std::vector<std::shared_ptr<QFUnitInstance>> unitList;  // The player's heroes in the reply that is being read.

    // These count heroes that the player has gained towards the books.
    void AddUnitList(std::span<const std::shared_ptr<QFUnitInstance>> units, int64_t userId, bool isSummonMission) {
        Pending("CollectionManager::AddUnitList", units, userId, isSummonMission);
    }
    bool AddUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t userId, bool isSummonMission) {
        Pending("CollectionManager::AddUnit", unit, userId, isSummonMission);
        return false;
    }

    void Clear() {
        unitList.clear();
        Pending("CollectionManager::Clear");
    }
    void UpdateCollection() { Pending("CollectionManager::UpdateCollection"); }
    bool IsNew() const {
        Pending("CollectionManager::IsNew");
        return false;
    }
    bool IsDataCompleted() const {
        Pending("CollectionManager::IsDataCompleted");
        return false;
    }
    int32_t GetRemainTime() const {
        Pending("CollectionManager::GetRemainTime");
        return 0;
    }
    std::string GetRemainTimeText() const {
        Pending("CollectionManager::GetRemainTimeText");
        return {};
    }
};

}  // namespace gh
