#pragma once

#include <cstdint>

#include "features/guild/GuildPacketInfo.h"

namespace gh {

struct GeneralProtocol;

// A guild record that the player may refresh only so often.
class GuildRefreshTimeInfo : public GuildPacketInfo {
public:
    using Limit = int32_t GeneralProtocol::*;  // The seconds between two refreshes.

    GuildRefreshTimeInfo(Ask ask, Limit limit) : GuildPacketInfo(ask), limit_(limit) {}

    void Init();
    void ReceivePacket() override;
    bool IsRefresh();                // Whether it may be refreshed now. If so, the next one has to wait again.
    int64_t GetRefreshTime() const;  // The seconds until then; 0 or less when it may be now.

private:
    Limit limit_;
    int64_t refreshTime = 0;  // When it was last filled or refreshed.
};

}  // namespace gh
