#pragma once

#include "ui/PopupState.h"

namespace gh {

// The guilds that finished the last period's bingo first.
class GuildBingoTopRankPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_TOP_RANK_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
