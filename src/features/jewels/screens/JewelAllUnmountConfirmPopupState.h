#pragma once

#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

struct JewelAllUnmountQuestion {
    std::shared_ptr<QFEquipmentInstance> piece;
    std::function<void()> onTakenOut = {};  // Once they are out.
    std::function<void()> onCancel = {};
};

// Takes all jewels out of a piece of equipment, once the player has seen them and what that costs.
class JewelAllUnmountConfirmPopupState : public PopupWith<JewelAllUnmountQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_ALLUNMOUNT_CONFIRM_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFEquipmentInstance>& piece, std::function<void()> onTakenOut,
                          std::function<void()> onCancel);

    void Start() override;
    void OnPressBackKey() override { CloseAndRun(given.onCancel); }

private:
    Routine TakeOut();
};

}  // namespace gh
