#pragma once

#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"

namespace gh {

// Asks how many soul boxes are to turn into souls of the chosen kind.
class AdvancesSoulExchangeAddPopupState : public PopupWith<SoulsToExchange> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_SOULBOX_EXCHANGE_ADD_POPUP_STATE;

    void Start() override;

private:
    void ShowAmount(int32_t boxes) const;
    void OnOKButton();
};

}  // namespace gh
