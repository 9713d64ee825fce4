#pragma once

#include "engine/scene/Routine.h"

// Waits that routines share:  co_await Yielders::Get(0.1f);
// A routine counts down its own copy, so a wait may be forgotten while routines still wait on it.
namespace gh::Yielders {

// The one wait of exactly this length. That of a common length lasts for the run, any other until ClearVariableDic.
const Seconds& Get(float seconds);
void Set(float seconds);  // Makes it a common length.
// Called around each battle, so that the lengths that battles compute do not pile up.
void ClearVariableDic();

inline constexpr gh::EndOfFrame EndOfFrame;
inline constexpr NextFrame FixedUpdate;  // The engine has no step for physics apart from the frame.

}  // namespace gh::Yielders
