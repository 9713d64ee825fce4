#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The gifts of the first anniversary, one for each day. That of the first day is a hero.
class OneYearAnniversaryEventPremiumPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ONE_YEAR_ANNIVERSARY_EVENT_PREMIUM_POPUP_STATE;

    bool bUnitSummon_Day1 = false;  // The hero has been presented.

    void Tutorial_OpenGetRewardPopup_1Day() {
        Pending("OneYearAnniversaryEventPremiumPopupState::Tutorial_OpenGetRewardPopup_1Day");
    }
};

inline const PopupClass<OneYearAnniversaryEventPremiumPopupState> kOneYearAnniversaryEventPremiumPopupClass;

}  // namespace gh
