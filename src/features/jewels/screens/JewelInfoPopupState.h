#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFJewelInstance;

// A short account of a jewel.
class JewelInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_INFO_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFJewelInstance> jewel) { Pending("JewelInfoPopupState::OpenPopup", jewel); }
};

inline const PopupClass<JewelInfoPopupState> kJewelInfoPopupClass;

}  // namespace gh
