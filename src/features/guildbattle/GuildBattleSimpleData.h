#pragma once

#include <memory>

#include "engine/text/JSONObject.h"
#include "net/ServerType.h"

namespace gh {

class QFNetResult;

// Base of the blocks of guild battle data. A block knows the request that fills it, and which server to ask; the
// request's reader hands it the reply. It asks only for what it lacks, and never twice at once. Nothing is known until
// the server has answered, and that stays until it answers anew: a refusal tells nothing, nor does a reply that lacks
// what was asked for.
class GuildBattleSimpleData {
public:
    GuildBattleSimpleData() = default;
    GuildBattleSimpleData(const GuildBattleSimpleData&) = delete;  // Its request knows it by its address.
    virtual ~GuildBattleSimpleData() = default;

    // Forgets everything. Unless told another, it asks the server that is the current one at this moment.
    virtual void Init(SERVER_TYPE server = SERVER_TYPE::DEFAULT_SERVER);
    void InitData() { isDue_ = true; }  // What it holds is out of date.
    void SetServerType(SERVER_TYPE server) { m_serverType = server; }

    virtual bool IsKnown() const { return isKnown_; }
    bool IsSendPacket() const { return request_ != nullptr; }  // It is being fetched.
    bool IsDataCompleted() const { return IsKnown() && !IsSendPacket(); }
    virtual bool IsRefresh() const { return (isDue_ || !IsKnown()) && !IsSendPacket(); }  // It is due.
    void SendPacketByUnLock();  // When it is due. The player's input goes on.

    void OnResponse(JSONRef json);
    void ForcedDataCompleted();  // There is nothing to fetch, and it is empty already.

protected:
    virtual std::shared_ptr<QFNetResult> Ask(SERVER_TYPE server, bool isLocked) = 0;
    virtual bool IsAnswer(JSONRef /*json*/) const { return true; }  // Otherwise the reply changes nothing.
    virtual void SetJsonToData(JSONRef json) = 0;
    virtual void SetUI() {}  // Draws the screens that show it.

    void Fetch(bool isLocked);

private:
    SERVER_TYPE m_serverType = SERVER_TYPE::DEFAULT_SERVER;
    bool isKnown_ = false, isDue_ = true;
    std::shared_ptr<QFNetResult> request_;  // While it is on its way.
};

}  // namespace gh
