#pragma once

#include <cstdint>

#include "ui/UnbuiltPopupState.h"

namespace gh {

// All about another guild.
class GuildInfoPopupUI : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_INFO_POPUP_STATE;

    // Why a guild's details are asked for.
    enum GUILD_INFO_TYPE : int32_t {
        NONE = 0,
        GUILD_MISSION_TOP = 4,
        GUILD_MEMBER_MISSION = 5,  // Only for what the own members have done; nothing opens.
    };
};

inline const PopupClass<GuildInfoPopupUI> kGuildInfoPopupClass;

}  // namespace gh
