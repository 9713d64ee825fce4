#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// Asks before a hero is sold.
class SalePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SALE_POPUP;

    void OpenPopup(std::shared_ptr<QFUnitInstance> hero, std::function<void()> onConfirm) {
        Pending("SalePopupState::OpenPopup", hero, onConfirm);
    }
};

inline const PopupClass<SalePopupState> kSalePopupClass;

}  // namespace gh
