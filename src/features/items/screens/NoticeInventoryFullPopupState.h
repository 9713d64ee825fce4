#pragma once

#include <functional>
#include <string_view>

#include "engine/base/Pending.h"
#include "features/items/SlotExpandType.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Tells that an inventory is full, and offers to buy slots.
class NoticeInventoryFullPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SLOT_EXPEND_MESSAGE_TWOBUTTON_POPUP;

    void SetConfirmCallback(std::function<void()> action) {
        Pending("NoticeInventoryFullPopupState::SetConfirmCallback", action);
    }
    void SetCancelCallback(std::function<void()> action) {
        Pending("NoticeInventoryFullPopupState::SetCancelCallback", action);
    }
    void SetExpandType(SlotExpandType kind) { Pending("NoticeInventoryFullPopupState::SetExpandType", kind); }
    void SetText(std::string_view title, std::string_view text, std::string_view cancel, std::string_view confirm) {
        Pending("NoticeInventoryFullPopupState::SetText", title, text, cancel, confirm);
    }
};

inline const PopupClass<NoticeInventoryFullPopupState> kNoticeInventoryFullPopupClass;

}  // namespace gh
