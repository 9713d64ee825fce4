#pragma once

#include "engine/text/DateTime.h"

namespace gh::DeviceClock {

// What the device's own clock shows: the wall clock in the zone of the setting "time-zone" ("Europe/Paris"), or else
// in the machine's.
DateTime Now();

}  // namespace gh::DeviceClock
