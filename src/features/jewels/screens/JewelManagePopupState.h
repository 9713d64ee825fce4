#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class JewelManagePage;

// Works on one jewel, on a page for each kind of work.
class JewelManagePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_MANAGEMENT_POPUP_STATE;
    static constexpr int32_t PowerupJewelMaterialCount = 3;
    enum class JEWEL_MANAGE_STATE { POWERUP = 0, COMBINE = 1, ALCHEMY = 2 };

    // None while the popup is closed.
    JewelManagePage* GetJewelManagePage(JEWEL_MANAGE_STATE state) const {
        Pending("JewelManagePopupState::GetJewelManagePage", state);
        return nullptr;
    }
};

inline const PopupClass<JewelManagePopupState> kJewelManagePopupClass;

}  // namespace gh
