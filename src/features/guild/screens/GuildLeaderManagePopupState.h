#pragma once

#include "ui/PopupState.h"

namespace gh {

// Where a member asks for the place of a leader who has long been away.
class GuildLeaderManagePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_LEADER_MANAGE_POPUP_STATE;

    void Start() override;

private:
    void OnRequest();
};

}  // namespace gh
