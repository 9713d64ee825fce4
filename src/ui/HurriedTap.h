#pragma once

namespace gh {

// Whether the tap goes on where the player was tapping when the screen or its button came up, and comes too soon to
// be meant for it. Ask it where a tap spends or gives up something and its button may come up under the finger.
bool IsHurriedTap();

}  // namespace gh
