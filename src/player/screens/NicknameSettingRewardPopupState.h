#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

// Shows the gift for choosing a nickname, and then lets the tutorial go on.
class NicknameSettingRewardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::NICKNAME_REWARD_POPUP;

    static void OpenPopup(QFGoodsType::Type type, int32_t quantity);

    void Start() override;
    void OnPressBackKey() override { OnFrameButton(); }

private:
    void OnFrameButton();
};

}  // namespace gh
