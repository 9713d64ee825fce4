#pragma once

#include "features/guild/GuildRefreshTimePanel.h"

namespace gh {

// The tab with the guild's details and its members.
class GuildInfoPanel : public GuildRefreshTimePanel {};

}  // namespace gh
