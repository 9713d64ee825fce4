#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFJewelInstance;

// Asks before a jewel goes into a magic socket, which then takes its shape.
class MagicSocketPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::MAGIC_SOCKET_POPUP_STATE;

    static void OpenPopup(const std::shared_ptr<QFJewelInstance>& jewel, const std::function<void()>& onConfirm) {
        Pending("MagicSocketPopupState::OpenPopup", jewel, onConfirm);
    }
};

inline const PopupClass<MagicSocketPopupState> kMagicSocketPopupClass;

}  // namespace gh
