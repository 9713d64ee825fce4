#pragma once

namespace gh {

// The phone converts between the game's three clocks, so it must hear whenever the server names another zone.
void TellPhoneTheTimeZones();

}  // namespace gh
