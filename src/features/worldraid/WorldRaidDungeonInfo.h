#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "core/QFDictionary.h"
#include "features/parties/SimplePartySlot.h"

namespace gh {

class JSONRef;

// The raid that is open now. Waves go by their ids, in the server's order.
struct WorldRaidDungeonInfo {
    QFDictionary<int32_t, int32_t> MissionStateServer;              // The missions, of the waves that have one.
    QFDictionary<int32_t, std::vector<SimplePartySlot>> EnemyInfo;  // Who waits in each wave.

    void SetJsonToData(JSONRef json);

    // Mission states come as lists under the waves' ids, whose first number counts. None for a wave without one.
    static std::optional<int32_t> StateOf(JSONRef states, int32_t wave);
};

}  // namespace gh
