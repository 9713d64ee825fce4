#include "features/guild/screens/GuildInfoPanel.h"

#include "features/guild/GuildDataManager.h"

namespace gh {

GuildRefreshTimeInfo* GuildInfoPanel::Record() const {
    return &GuildDataManager::myGuildInfo().GuildPacketData;
}

}  // namespace gh
