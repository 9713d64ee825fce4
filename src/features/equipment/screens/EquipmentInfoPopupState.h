#pragma once

#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

struct EquipmentInfoOpening {
    std::shared_ptr<QFEquipmentInstance> piece;
    PopupState::PopupPosition position = PopupState::PopupPosition::CENTER;
    std::function<void()> onClose = {};  // The back key does not run it.
    std::function<void()> onBuy = {};    // Without it there is nothing to buy. The opener closes the popup.
};

// Base of the two popups that tell about a piece of equipment, owned or offered.
class EquipmentInfoPopup : public PopupWith<EquipmentInfoOpening> {
public:
    using CloseAction = std::function<void()>;

    void Start() override;
    void ForcedPopupClose();

private:
    void OnBuy();
};

// Only tells about it.
class EquipmentInfoPopupState : public EquipmentInfoPopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_INFO_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFEquipmentInstance>& equipment,
                          PopupPosition position = PopupPosition::CENTER, CloseAction onClose = {});
    static void OpenPopupBuy(const std::shared_ptr<QFEquipmentInstance>& equipment, PopupPosition position,
                             CloseAction onClose, CloseAction onBuy);

    void Start() override;
};

}  // namespace gh
