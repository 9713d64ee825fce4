/*
 * Moves a record's request from REQUESTED to WAITING when it is sent and back to NONE when the
 * reply is read.
 */
#include "features/guild/GuildPacketInfo.h"

#include "app/Game.h"

namespace gh {

using Network = GuildState::GUILD_NETWORK;

void GuildPacketInfo::Init() {
    isDataCompleted = false;
    network_state = Network::NONE;
}

QFNetResultPtr GuildPacketInfo::SendPacket() {
    if (!IsRequested()) return nullptr;
    network_state = Network::WAITING;
    return ask_();
}

void GuildPacketInfo::UpdatePacketByBackGround() {
    if (IsRequested() && !Game::IsStackedSubGameState(Game::GUILD_UI_POPUP_STATE)) SendPacket();
}

void GuildPacketInfo::ReceivePacket() {
    // Only WAITING is cleared: a record marked again while the reply was under way stays REQUESTED
    // and is fetched once more.
    if (network_state == Network::WAITING) network_state = Network::NONE;
    isDataCompleted = true;
}

}  // namespace gh
