#pragma once

#include <cstdint>
#include <span>

#include "engine/text/JSONObject.h"

namespace gh {

class Party;

// The player's parties as enemies, in the form in which a server tells of them: one wave for each, whose heroes stand
// the other way round.
namespace OwnDecks {

int32_t GetUnitInversePos(int32_t index);  // The position, from 1, of a hero in the slot of that index.
JSONObject AsWaves(std::span<const Party> parties);

}  // namespace OwnDecks
}  // namespace gh
