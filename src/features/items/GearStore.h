#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"

namespace gh {

// What the managers of equipment, jewels, runes and cards share: the gear of one kind in ItemDB, and the player's slots
// for it. Look-ups also take kAnyOwner.
template <class Gear>
class GearStore {
public:
    using Shared = std::shared_ptr<Gear>;

    static bool IsExist(int64_t id, int64_t user_id) { return Find(id, user_id) != nullptr; }
    static bool IsExist(const Gear& gear, int64_t user_id);  // This very object.

    // --- The player's slots. Only gear that is not mounted takes one.

    static int32_t PossessItemCount();
    static int32_t GetBlankSlotCount();  // Negative while the player holds more than fits.
    static bool IsSlotFull() { return GetBlankSlotCount() <= 0; }
    static bool IsSlotFullByCount(int32_t count) { return count > GetBlankSlotCount(); }  // So many more would not fit.
    static bool IsSummonable();  // One more would fit if the player bought every slot.

protected:
    static InstanceDic<Gear>* DicOf(int64_t user_id);  // Made on first use. None for an id that is no user's.
    static int32_t CountOf(int64_t user_id);
    static Shared Find(int64_t id, int64_t user_id);
    static void Put(const Shared& gear, int64_t user_id);  // Replaces a known id; marks what is new to the player.
    static void Remove(int64_t id);                        // From the player's own.
};

}  // namespace gh
