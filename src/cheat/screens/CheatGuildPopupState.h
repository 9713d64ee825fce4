#pragma once

#include "ui/PopupState.h"

namespace gh {

// Tells a developer the times of the guild battle, and makes the client forget all that it knows of it.
class CheatGuildPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_GUILD_POPUP_STATE;

    void Start() override;

private:
    void SetUI() const;
    void OnInit() const;
};

}  // namespace gh
