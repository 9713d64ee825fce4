#pragma once

#include <memory>

#include "features/items/screens/GoodsInfoPopupState.h"

namespace gh {

class QFJewelInstance;

// Tells about a jewel that was won or is offered.
class JewelInfoPopupState : public GoodsInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_INFO_POPUP_STATE;
    using SharedJewel = std::shared_ptr<QFJewelInstance>;

    static void OpenPopup(SharedJewel jewel, PopupPosition position = PopupPosition::CENTER, CloseAction onClose = {});
    static void OpenPopupBuy(SharedJewel jewel, PopupPosition position, CloseAction onClose, CloseAction onBuy);

    void Start() override;
    void OnPressBackKey() override { Close(); }  // Also over a battle's result.

private:
    static void Open(SharedJewel jewel, Opening opening);
    void ForgetOpening() override;

    SharedJewel m_jewel;
};

}  // namespace gh
