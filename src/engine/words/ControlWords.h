#pragma once

#include "engine/words/Phrase.h"

namespace gh {

// Tells a control: its captions, which it takes out of the phrases, and its state.
Phrase TellControl(Control& control, std::span<const Seen> sight, Phrases& phrases);

// What is left on controls that a finger can't reach now, as while a lesson leads elsewhere: each is still read as one.
void JoinCaptions(Phrases& phrases);

// It only keeps touches from what it covers, is an empty place in a list, or just looks out at a list's edge.
bool IsBlank(const Control& control);

// It lies behind all else, where a touch closes a menu or goes on. Nobody needs to be told of it.
bool IsBackdrop(const Control& control);

}  // namespace gh
