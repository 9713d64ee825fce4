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
    void GameLoop() override;
    void OnPressBackKey() override { Close(); }

private:
    TowerUnitResetCost Price() const;  // Of the day's next draw of that kind. Without an amount when it is free.
    void OnConfrim();
};

}  // namespace gh
