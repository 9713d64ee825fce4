#pragma once

#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFRuneInstance;

// A short account of a rune.
class RuneInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_INFO_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFRuneInstance> rune) { Pending("RuneInfoPopupState::OpenPopup", rune); }
};

inline const PopupClass<RuneInfoPopupState> kRuneInfoPopupClass;

}  // namespace gh
