#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "features/exploration/ExploreDeck.h"

namespace gh {

// The heroes for all areas. What the player changes in them is sent before they set out, and when the screen closes.
class ExploreSet {
public:
    using Done = std::function<void()>;  // May be empty.

    int32_t explore_server_count = 0;  // How many areas the server knows of.
    bool IsbRefresh = false;
    std::vector<ExploreDeck> exploreDeckList;  // In the order of the areas.

    void Init();                           // Empties them.
    ExploreDeck* Find(int32_t exploreId);  // Or none.

    bool IsInDeck(int64_t unitId) const { return GetInDeck(unitId) != -1; }
    int32_t GetInDeck(int64_t unitId) const;  // The area whose heroes it belongs to, or -1.
    int32_t GetCountUnit() const;
    void BackupDeck();
    void ForgetUnit(int64_t unitId);  // One who is gone, for the server too.

    // Whether or not the server agrees, `onResponse` runs afterwards; and at once when there is nothing to send.
    void SendDecksSetting(const Done& onResponse);
    // Whoever is out exploring stays.
    void SendDecksSettingRemoveUnit(int64_t unitId, const Done& onResponse);
    void SendDecksSettingRemoveUnits(std::span<const std::shared_ptr<QFUnitInstance>> heroes, const Done& onResponse);

private:
    bool IsChanged() const;
};

}  // namespace gh
