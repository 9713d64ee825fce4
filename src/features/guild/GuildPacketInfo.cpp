#include "features/guild/GuildPacketInfo.h"

#include "app/Game.h"
#include "net/AskAgain.h"

namespace gh {

using Network = GuildState::GUILD_NETWORK;

void GuildPacketInfo::Init() {
    isDataCompleted = false;
    network_state = Network::NONE;
}

bool GuildPacketInfo::IsRequested() const {
    return network_state == Network::REQUESTED ||
           (network_state == Network::WAITING &&
            QFNetwork::EstimatedCurrentServerTime() >= askedAt_ + AskAgain::kPause);
}

QFNetResultPtr GuildPacketInfo::SendPacket() {
    if (!IsRequested()) return nullptr;
    network_state = Network::WAITING;
    askedAt_ = QFNetwork::EstimatedCurrentServerTime();
    return ask_();
}

void GuildPacketInfo::UpdatePacketByBackGround() {
    if (IsRequested() && !Game::IsStackedSubGameState(Game::GUILD_UI_POPUP_STATE)) SendPacket();
}

void GuildPacketInfo::ReceivePacket() {
    if (network_state == Network::WAITING) network_state = Network::NONE;
    isDataCompleted = true;
}

}  // namespace gh
