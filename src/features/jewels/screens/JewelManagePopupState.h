#pragma once

#include <cstdint>
#include <memory>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class JewelManagePage;
class QFJewelInstance;

// Works on one jewel, on a page for each kind of work.
class JewelManagePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_MANAGEMENT_POPUP_STATE;
    static constexpr int32_t PowerupJewelMaterialCount = 3;
    enum class JEWEL_MANAGE_STATE {
        JEWEL_MANAGE_STATE_POWERUP,
        JEWEL_MANAGE_STATE_COMBINE,
        JEWEL_MANAGE_STATE_ALCHEMY
    };
    using enum JEWEL_MANAGE_STATE;

    static void OnOpen(JEWEL_MANAGE_STATE page, const std::shared_ptr<QFJewelInstance>& jewel) {
        Pending("JewelManagePopupState::OnOpen", page, jewel);
        Game::PushSubGameState(kId);
    }

    // None while the popup is closed.
    JewelManagePage* GetJewelManagePage(JEWEL_MANAGE_STATE state) const {
        Pending("JewelManagePopupState::GetJewelManagePage", state);
        return nullptr;
    }
};

inline const PopupClass<JewelManagePopupState> kJewelManagePopupClass;

}  // namespace gh
