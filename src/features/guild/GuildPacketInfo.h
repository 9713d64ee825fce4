#pragma once

#include "features/guild/GuildState.h"
#include "net/QFNetResult.h"

namespace gh {

// Base of the guild records that are fetched from the server. Whoever needs one anew marks it with RequestPacket. What
// is marked goes out on the next tick in the village or in battle; while the guild screen is open, its tabs send it.
class GuildPacketInfo {
public:
    using Ask = QFNetResultPtr (*)();

    explicit GuildPacketInfo(Ask ask) : ask_(ask) {}
    virtual ~GuildPacketInfo() = default;

    void Init();
    void InitDataCompleted() { isDataCompleted = false; }
    bool IsDataCompleted() const { return isDataCompleted; }  // A reply has filled it.
    bool IsRequested() const { return network_state == GuildState::GUILD_NETWORK::REQUESTED; }

    virtual void RequestPacket() { network_state = GuildState::GUILD_NETWORK::REQUESTED; }
    QFNetResultPtr SendPacket();  // None unless it was marked.
    virtual void UpdatePacketByBackGround();
    virtual void ReceivePacket();  // For the reader of the reply.

protected:
    void ForgetRequest() { network_state = GuildState::GUILD_NETWORK::NONE; }

private:
    Ask ask_;
    bool isDataCompleted = false;
    GuildState::GUILD_NETWORK network_state{};
};

}  // namespace gh
