#pragma once

#include <cstdint>
#include <functional>

#include "features/shop/screens/PurchasePopup.h"

namespace gh {

// Asks before crystals bring the black market new goods.
class RefreshRequestPopupState : public PurchasePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::REFRESH_REQUEST_POPUP_STATE;

    static void OpenPopup(int32_t cost, std::function<void()> refresh);
};

}  // namespace gh
