#pragma once

#include "ui/PopupState.h"

namespace gh {

class GuildForm;

// Where a guild's master changes its settings, or disbands it.
class GuildOptionPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_UI_OPTION_POPUP_STATE;

    bool IsFocusNotice() const;  // Otherwise the player writes the introduction.

    void Start() override;
    std::string InputHint() const override;

private:
    GuildForm& Form() const;
    void OnApply();
    void OnDisband();
};

}  // namespace gh
