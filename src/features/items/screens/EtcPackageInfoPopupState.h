#pragma once

#include <cstdint>
#include <string>

#include "features/items/screens/GoodsInfoPopupState.h"

namespace gh {

// Explains a package in the words that its screen gives.
class EtcPackageInfoPopupState : public GoodsInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ETC_PACKAGE_INFO_POPUP_STATE;

    static void OpenPopup(int32_t imgId, std::string title, std::string summary, PopupPosition position,
                          CloseAction onClose, CloseAction onBuy);

    void Start() override;

private:
    int32_t m_img_id = 0;
    std::string m_titleText, m_summaryText;
};

}  // namespace gh
