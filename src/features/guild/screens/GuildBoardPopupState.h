#pragma once

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Where a guild's members write to each other.
class GuildBoardPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BOARD_POPUP_STATE;

    static void OnOpen() {
        Pending("GuildBoardPopupState::OnOpen");
        Game::PushSubGameState(kId);
    }
};

inline const PopupClass<GuildBoardPopupState> kGuildBoardPopupClass;

}  // namespace gh
