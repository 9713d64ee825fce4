#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

struct SkyCastleTryOffer {
    std::function<void()> buyAction;
};

// Offers a try at a stage of the sky castle for crystals. The action pays for it.
class SkyCastleBuyTryCountPopupState : public PopupWith<SkyCastleTryOffer> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKY_CASTLE_BUY_TRY_COUNT_POPUP_STATE;

    static void OpenPopup(std::function<void()> buyAction);

    void Start() override;

private:
    void OnBuy();
};

}  // namespace gh
