#include "features/guild/GuildPacketInfo.h"

#include "app/Game.h"
#include "net/AskAgain.h"

namespace gh {

using Network = GuildState::GUILD_NETWORK;

void GuildPacketInfo::Init() {
    isDataCompleted = false;
    network_state = Network::NONE;
}

QFNetResultPtr GuildPacketInfo::SendPacket() {
    if (network_state != Network::REQUESTED) return nullptr;
    network_state = Network::WAITING;
    askedAt_ = QFNetwork::EstimatedCurrentServerTime();
    return ask_();
}

void GuildPacketInfo::UpdatePacketByBackGround() {
    const bool isRefused =
        network_state == Network::WAITING && QFNetwork::EstimatedCurrentServerTime() >= askedAt_ + AskAgain::kPause;
    if (isRefused) network_state = Network::REQUESTED;
    if (network_state == Network::REQUESTED && !Game::IsStackedSubGameState(Game::GUILD_UI_POPUP_STATE)) SendPacket();
}

void GuildPacketInfo::ReceivePacket() {
    if (network_state == Network::WAITING) network_state = Network::NONE;
    isDataCompleted = true;
}

}  // namespace gh
