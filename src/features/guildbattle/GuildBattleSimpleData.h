#pragma once

#include <memory>

#include "engine/text/JSONObject.h"
#include "net/ServerType.h"

namespace gh {

class QFNetResult;

// Base of the blocks of guild battle data. A block knows the request that fills it, and which server to ask; the
// request's reader hands it the reply. It asks only for what it lacks, and never twice at once.
class GuildBattleSimpleData {
public:
    GuildBattleSimpleData() = default;
    GuildBattleSimpleData(const GuildBattleSimpleData&) = delete;  // Its request knows it by its address.
    virtual ~GuildBattleSimpleData() = default;

    // Forgets everything. Unless told another, it asks the server that is the current one at this moment.
    virtual void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER);
    virtual void InitData() { m_isDataCompleted = false; }  // What it holds is out of date.
    void SetServerType(SERVER_TYPE server) { m_serverType = server; }

    bool IsDataCompleted() const { return m_isDataCompleted; }
    bool IsSendPacket() const { return request_ != nullptr; }                         // It is being fetched.
    virtual bool IsRefresh() const { return !IsDataCompleted() && !IsSendPacket(); }  // It is due.
    void SendPacketByUnLock();  // When it is due. The player's input goes on.

    void OnResponse(JSONRef json);
    void OnNoResponse() { OnResponse(JSONObject()); }         // There is nothing to fetch, and what it holds goes.
    void ForcedDataCompleted() { m_isDataCompleted = true; }  // The same, but it is empty already.

protected:
    virtual std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) = 0;
    virtual void SetJsonToData(JSONRef json) = 0;
    virtual void SetUI() {}  // Draws the screens that show it.

    void Fetch(bool isLocked);

private:
    SERVER_TYPE m_serverType = SERVER_TYPE::DEFAULT_SERVER;
    bool m_isDataCompleted = false;
    std::shared_ptr<QFNetResult> request_;  // While it is on its way.
};

}  // namespace gh
