#pragma once

#include "engine/base/Pending.h"
#include "features/guild/screens/GuildBasicPanel.h"

namespace gh {

// The form with which a player founds a guild.
class GuildCreatePanel : public GuildBasicPanel {
public:
    bool isFocusName = true;  // Otherwise the introduction had the focus last.

    void InitJoinType() { Pending("GuildCreatePanel::InitJoinType"); }
};

}  // namespace gh
