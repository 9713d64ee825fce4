#pragma once

#include <cstdint>
#include <functional>

#include "engine/scene/Routine.h"
#include "ui/PopupState.h"

namespace gh {

struct SkyCastleProgress {
    std::function<void()> callbackExit;
    int32_t stage = 1;  // The one that was just cleared, of five.
};

// Shows after a battle how far the player has come on this level of the sky castle.
class SkyCastleBattleProgressPopupState : public PopupWith<SkyCastleProgress> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_BATTLE_PROGRESS_POPUP_STATE;

    static void OpenPopup(int32_t stage, std::function<void()> exit);

    void Start() override;
    void OnPressBackKey() override { OnConfirm(); }

private:
    Routine PlayClear();
    void OnConfirm();

    bool bCanClose = false;
};

}  // namespace gh
