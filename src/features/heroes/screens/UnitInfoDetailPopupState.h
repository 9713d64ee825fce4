#pragma once

#include <functional>
#include <memory>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// A hero's stats, skills and gear.
class UnitInfoDetailPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_INFO_DETAIL_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero, const std::function<void()>& onClose) {
        Pending("UnitInfoDetailPopupState::OnOpen", hero, onClose);
    }
};

inline const PopupClass<UnitInfoDetailPopupState> kUnitInfoDetailPopupClass;

}  // namespace gh
