#pragma once

#include <memory>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFUnitInstance;

// What players have written about a hero, and how they grade it.
class UnitReviewExtendPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_REVIEW_EXTEND_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero) {
        Pending("UnitReviewExtendPopupState::OnOpen", hero);
        if (hero) Game::PushSubGameState(kId);
    }
};

inline const PopupClass<UnitReviewExtendPopupState> kUnitReviewExtendPopupClass;

}  // namespace gh
