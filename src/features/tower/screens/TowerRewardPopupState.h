#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "battle/result/BattleResultReward.h"
#include "ui/PopupState.h"

namespace gh {

struct TowerWin {
    std::vector<BattleResultReward::reward_item> items;
    std::function<void()> callbackExit, callbackNext;
};

// Shows what a floor of the tower has given, and leads on to the next: by itself while auto-repeat is on. The sky
// castle shares it.
class TowerRewardPopupState : public PopupWith<TowerWin> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_REWARD_POPUP;

    static void OpenPopup(std::span<const BattleResultReward::reward_item> rewards, std::function<void()> exit,
                          std::function<void()> next);
    void SetStop();  // Auto-repeat has ended: the player decides.

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override;

private:
    static bool IsLastFloor();
    void ShowButtons(std::string_view shown) const;
    void ShowRewards() const;
    Routine GoOnByItself();
    void OnConfirm();
    void OnNext() const;

    bool bCanClose = false;  // A second after it has opened.
};

}  // namespace gh
