#pragma once

#include "engine/scene/Routine.h"

// The engine's waits are plain values that allocate nothing, so there is no cache to fill or to clear.
namespace gh::Yielders {

constexpr Seconds Get(float seconds) {
    return {seconds};
}

}  // namespace gh::Yielders
