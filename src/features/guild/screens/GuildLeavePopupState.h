#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

struct GuildMember;

struct LeavingGuild {
    std::shared_ptr<GuildMember> expelled;  // None when the player leaves.
};

// Asks before the player leaves the guild, or somebody is expelled.
class GuildLeavePopupState : public PopupWith<LeavingGuild> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_LEAVE_POPUP_STATE;

    static int32_t Price();  // In guild points, for the player to leave.
    void Start() override;

private:
    void OnConfirm();
};

}  // namespace gh
