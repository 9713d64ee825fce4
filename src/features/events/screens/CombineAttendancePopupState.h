#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The board of all attendance events.
class CombineAttendancePopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::COMBINE_ATTENDANCE_POPUP_STATE;

    void SetUI() { Pending("CombineAttendancePopupState::SetUI"); }
};

inline const PopupClass<CombineAttendancePopupState> kCombineAttendancePopupClass;

}  // namespace gh
