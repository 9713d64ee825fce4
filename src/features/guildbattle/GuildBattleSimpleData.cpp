#include "features/guildbattle/GuildBattleSimpleData.h"

#include "net/AskAgain.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {

void GuildBattleSimpleData::Init(SERVER_TYPE server) {
    isKnown_ = false;
    isDue_ = true;
    request_ = nullptr;
    refusedAt_ = 0;
    m_serverType = server == SERVER_TYPE::DEFAULT_SERVER ? QFServerManager::GetCurrentServer() : server;
}

void GuildBattleSimpleData::SendPacketByUnLock() {
    if (IsRefresh()) Fetch(/*isLocked=*/false);
}

void GuildBattleSimpleData::UpdatePacketByBackGround() {
    if (refusedAt_ > 0 && QFNetwork::EstimatedCurrentServerTime() >= refusedAt_ + AskAgain::kPause)
        SendPacketByUnLock();
}

void GuildBattleSimpleData::Fetch(bool isLocked, bool isSecondTry) {
    refusedAt_ = 0;
    request_ = Ask(m_serverType, isLocked);
    request_->delSuccessCallback = [this, isSecondTry](const QFNetResult& ended) { OnEnd(ended, isSecondTry); };
}

// Without an answer it remains due. Unless the player has been told why, the server may only have waited for another
// request, which the error rules have sent by now.
void GuildBattleSimpleData::OnEnd(const QFNetResult& ended, bool isSecondTry) {
    if (request_.get() != &ended) return;
    request_ = nullptr;
    const bool isTold = QFNetwork::IsExistNetErrorAlertPopup() || NetworkErrorAlertPopupState::IsOpening();
    if (!IsKnown() && !isTold && !isSecondTry) return Fetch(/*isLocked=*/false, /*isSecondTry=*/true);
    if (!IsKnown()) refusedAt_ = QFNetwork::EstimatedCurrentServerTime();
    SetUI();
}

void GuildBattleSimpleData::OnResponse(JSONRef json) {
    if (!IsAnswer(json)) return;
    ForcedDataCompleted();
    SetJsonToData(json);
    SetUI();
}

void GuildBattleSimpleData::ForcedDataCompleted() {
    isKnown_ = true;
    isDue_ = false;
    request_ = nullptr;
}

}  // namespace gh
