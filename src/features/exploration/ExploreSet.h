#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Pending.h"

namespace gh {

// The player's explorations and their parties.
class ExploreSet {
public:
    int32_t explore_server_count = 0;  // How many explorations the server knows of.

    bool IsInDeck(int64_t unitId) const { return GetInDeck(unitId) != -1; }
    // The exploration whose party holds the hero, or -1.
    int32_t GetInDeck(int64_t unitId) const {
        Pending("ExploreSet::GetInDeck", unitId);
        return -1;
    }
    void SendDecksSettingRemoveUnit(int64_t unitId, const std::function<void()>& callback) {
        Pending("ExploreSet::SendDecksSettingRemoveUnit", unitId, callback);
    }
};

}  // namespace gh
