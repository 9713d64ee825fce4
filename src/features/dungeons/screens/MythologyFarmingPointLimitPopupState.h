#pragma once

#include <functional>
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Warns that the mythology points of a battle would be lost.
class MythologyFarmingPointLimitPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::MYTHOLOGY_FARMING_POINT_LIMIT_POPUP_STATE;

    static void OnOpen(const std::function<void()>& confirm, const std::function<void()>& cancel) {
        Pending("MythologyFarmingPointLimitPopupState::OnOpen", confirm, cancel);
    }
};

inline const PopupClass<MythologyFarmingPointLimitPopupState> kMythologyFarmingPointLimitPopupClass;

}  // namespace gh
