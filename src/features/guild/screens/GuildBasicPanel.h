#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// Base of the guild popup's tabs.
class GuildBasicPanel : public Component {
public:
    enum class GUILD_PANEL_PACKET_SEND_TYPE : int32_t { NORMAL, REFRESH };

    void RequestPacket(GUILD_PANEL_PACKET_SEND_TYPE type) { Pending("GuildBasicPanel::RequestPacket", type); }
};

}  // namespace gh
