#pragma once

namespace gh::BackKey {

// Turns the device's back key into the close action of whatever is in front.
void Press();

}  // namespace gh::BackKey
