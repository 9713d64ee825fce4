/*
 * Limits how often a guild record may be refreshed, counting from the last reply or the last
 * permitted refresh, in estimated server time.
 */
#include "features/guild/GuildRefreshTimeInfo.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "net/QFNetwork.h"

namespace gh {

void GuildRefreshTimeInfo::Init() {
    GuildPacketInfo::Init();
    refreshTime = 0;
}

void GuildRefreshTimeInfo::ReceivePacket() {
    GuildPacketInfo::ReceivePacket();
    refreshTime = QFNetwork::EstimatedCurrentServerTime();
}

bool GuildRefreshTimeInfo::IsRefresh() {
    if (GetRefreshTime() > 0) return false;
    // Asking starts the wait at once, so a second try is refused even before the reply arrives.
    refreshTime = QFNetwork::EstimatedCurrentServerTime();
    return true;
}

int64_t GuildRefreshTimeInfo::GetRefreshTime() const {
    // With a limit of 30 and a refresh at 1000, 20 seconds are left at 1010.
    return (*Game::RSC().general).*limit_ + refreshTime - QFNetwork::EstimatedCurrentServerTime();
}

}  // namespace gh
