#pragma once

#include "features/summons/GainSequence.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// A gain that is about to be shown, and where it comes from.
struct Reveal {
    GainSequence::Gain gain;
    GainSequence* sequence = nullptr;
    QFGoodsTypeInstance ticket;  // The kind that was used, with the player's tickets of it. The used one still counts.
};

}  // namespace gh
