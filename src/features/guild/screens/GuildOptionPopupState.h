#pragma once

#include "ui/UnbuiltPopupState.h"

namespace gh {

// Where a guild's master edits its notice and its introduction.
class GuildOptionPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_OPTION_POPUP_STATE;

    bool isFocusNotice = true;  // Otherwise the introduction has the focus.
};

inline const PopupClass<GuildOptionPopupState> kGuildOptionPopupClass;

}  // namespace gh
