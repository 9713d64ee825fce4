#pragma once

#include <functional>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Shows the gift for outgrowing the beginner's levels.
class BeginnerGraduationPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BEGINNER_GRADUATION_POPUP_STATE;

    static bool IsReward() {
        Pending("BeginnerGraduationPopupState::IsReward");
        return false;
    }
    static void OnOpen() { Pending("BeginnerGraduationPopupState::OnOpen"); }
    void SetCallbackAction(std::function<void()> action) {
        Pending("BeginnerGraduationPopupState::SetCallbackAction", action);
    }
};

inline const PopupClass<BeginnerGraduationPopupState> kBeginnerGraduationPopupClass;

}  // namespace gh
