/*
 * Runs the fetch cycle of a block: a due block sends its request and holds it, and a reply fills
 * the data and lets the request go.
 */
#include "features/guildbattle/GuildBattleSimpleData.h"

#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {

void GuildBattleSimpleData::Init(SERVER_TYPE server) {
    isKnown_ = false;
    isDue_ = true;
    request_ = nullptr;
    m_serverType = server == SERVER_TYPE::DEFAULT_SERVER ? QFServerManager::GetCurrentServer() : server;
}

void GuildBattleSimpleData::SendPacketByUnLock() {
    if (IsRefresh()) Fetch(/*isLocked=*/false);
}

// Without an answer it remains due.
void GuildBattleSimpleData::Fetch(bool isLocked) {
    request_ = Ask(m_serverType, isLocked);
    request_->delSuccessCallback = [this](const QFNetResult& ended) {
        // After Init or a newer Fetch, request_ is no longer the one that ended, which must not
        // clear its successor.
        if (request_.get() != &ended) return;
        request_ = nullptr;
        SetUI();
    };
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
