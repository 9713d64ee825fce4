#pragma once

#include <cstdint>

#include "ui/PresentationPopup.h"

namespace gh {

struct ArenaWinBonus {
    int32_t winCount = 0;
    int32_t rewardAmount1 = 0;  // Points for the league after seven wins, else battle points.
    int32_t rewardAmount2 = 0;  // Honour, after seven wins.
};

// Celebrates the seventh or the tenth win against the present opponents.
class ArenaWinBonusPopupState : public PresentationPopup<ArenaWinBonus> {
public:
    static constexpr auto kId = SUB_GAME_STATE::ARENA_WIN_BONUS_POPUP_STATE;

    static void OpenPopup(int32_t winCount, int32_t amount1, int32_t amount2);

    void Start() override;
};

}  // namespace gh
