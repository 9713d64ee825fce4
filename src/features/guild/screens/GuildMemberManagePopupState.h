#pragma once

#include <memory>

#include "features/guild/GuildState.h"
#include "ui/PopupState.h"

namespace gh {

struct GuildMember;

struct ManagedMember {
    std::shared_ptr<GuildMember> member;
};

// What the guild's master can do about a member.
class GuildMemberManagePopupState : public PopupWith<ManagedMember> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_MEMBER_MANAGE_POPUP_STATE;

    void Start() override;

private:
    void OnApply();

    GuildState::GUILD_MANAGE_TYPE manageType{};
};

}  // namespace gh
