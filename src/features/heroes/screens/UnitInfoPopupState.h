#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// A short account of a hero.
class UnitInfoPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_INFO_POPUP_STATE;

    static void OpenPopup(std::shared_ptr<QFUnitInstance> hero, PopupPosition position, bool hideStats = false,
                          std::function<void()> onClosed = {}) {
        Pending("UnitInfoPopupState::OpenPopup", hero, position, hideStats, onClosed);
    }
    static void OpenPopupAwakenOpen(std::shared_ptr<QFUnitInstance> hero, PopupPosition position) {
        Pending("UnitInfoPopupState::OpenPopupAwakenOpen", hero, position);
    }
};

inline const PopupClass<UnitInfoPopupState> kUnitInfoPopupClass;

}  // namespace gh
