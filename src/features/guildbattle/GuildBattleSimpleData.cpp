#include "features/guildbattle/GuildBattleSimpleData.h"

#include "net/QFNetwork.h"
#include "net/QFServerManager.h"

namespace gh {

void GuildBattleSimpleData::Init(SERVER_TYPE server) {
    m_isDataCompleted = false;
    request_ = nullptr;
    m_serverType = server == SERVER_TYPE::DEFAULT_SERVER ? QFServerManager::GetCurrentServer() : server;
}

void GuildBattleSimpleData::SendPacketByUnLock() {
    if (IsRefresh()) Fetch(/*isLocked=*/false);
}

// A refusal brings no reply, and leaves the block due.
void GuildBattleSimpleData::Fetch(bool isLocked) {
    m_isDataCompleted = false;
    request_ = Ask(m_serverType, isLocked);
    request_->delSuccessCallback = [this](QFNetResult& ended) {
        if (request_.get() == &ended) request_ = nullptr;
    };
}

void GuildBattleSimpleData::OnResponse(JSONRef json) {
    m_isDataCompleted = true;
    request_ = nullptr;
    SetJsonToData(json);
    SetUI();
}

}  // namespace gh
