#pragma once

#include "engine/base/Pending.h"
#include "features/guild/screens/GuildBasicPanel.h"

namespace gh {

// A guild tab with a refresh button.
class GuildRefreshTimePanel : public GuildBasicPanel {
public:
    void OnForcedRefresh() { Pending("GuildRefreshTimePanel::OnForcedRefresh"); }
};

}  // namespace gh
