#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct TowerUnitResetCost;

struct HeroReset {
    int32_t m_index = 0;  // The slot whose hero is drawn anew; 0 for all.
};

// Asks before heroes of the hell mode are drawn anew, and tells the price.
class TowerDungeonUnitResetConfrimPopupState : public PopupWith<HeroReset> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_UNIT_RESET_CONFIRM_POPUP_STATE;

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    int32_t NextTry() const;           // The number of this draw among the day's draws of its kind.
    TowerUnitResetCost Price() const;  // Without an amount when it is free.
    void ShowPrice();
    void OnConfrim();

    int32_t m_tryCount = 0;  // Whose price is shown.
};

}  // namespace gh
