#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>

#include "engine/base/Pending.h"

namespace gh {

class QFUnitInstance;

// The player's explorations and their parties.
class ExploreSet {
public:
    int32_t explore_server_count = 0;  // How many explorations the server knows of.
    bool IsbRefresh = false;

    bool IsInDeck(int64_t unitId) const { return GetInDeck(unitId) != -1; }
    // The exploration whose party holds the hero, or -1.
    int32_t GetInDeck(int64_t unitId) const {
        Pending("ExploreSet::GetInDeck", unitId);
        return -1;
    }
    void SendDecksSettingRemoveUnit(int64_t unitId, const std::function<void()>& callback) {
        Pending("ExploreSet::SendDecksSettingRemoveUnit", unitId, callback);
    }
    void SendDecksSettingRemoveUnits(std::span<const std::shared_ptr<QFUnitInstance>> heroes,
                                     const std::function<void()>& callback) {
        Pending("ExploreSet::SendDecksSettingRemoveUnits", heroes, callback);
    }
};

}  // namespace gh
