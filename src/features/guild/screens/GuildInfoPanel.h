#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "features/guild/screens/GuildRefreshTimePanel.h"

namespace gh {

// The tab with the guild's details and its members.
class GuildInfoPanel : public GuildRefreshTimePanel {
public:
    void UpdateGuildInfoAmbrelImg(int64_t platformUid) {
        Pending("GuildInfoPanel::UpdateGuildInfoAmbrelImg", platformUid);
    }

protected:
    GuildRefreshTimeInfo* Record() const override;
};

}  // namespace gh
