#pragma once

#include "ui/PopupState.h"

namespace gh {

// The week's rankings of the guild battle: the guild's group, its league, and all guilds.
class GuildBattleRankUniPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_RANK_POPUP_STATE;

    enum class GB_RANK_CATEGORY { GROUP, TOP, TOP_GROUP };

    void Start() override;
    void OnPressBackKey() override { OnClose(); }
    void SetUI();  // Also once the reply is there.

private:
    void OnTabButton(GB_RANK_CATEGORY category);
    void OnClose();

    GB_RANK_CATEGORY currentCategory = GB_RANK_CATEGORY::GROUP;
};

}  // namespace gh
