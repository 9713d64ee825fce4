#pragma once

#include "features/guild/GuildPacketInfo.h"

namespace gh {

// A guild record that the player may refresh only so often.
class GuildRefreshTimeInfo : public GuildPacketInfo {};

}  // namespace gh
