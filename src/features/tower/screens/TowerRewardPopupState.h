#pragma once

#include <functional>
#include <span>

#include "battle/result/BattleResultReward.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Shows what a floor of the tower has given, and leads on to the next.
class TowerRewardPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_REWARD_POPUP;

    static void OpenPopup(std::span<const BattleResultReward::reward_item> rewards, std::function<void()> exit,
                          std::function<void()> next) {
        Pending("TowerRewardPopupState::OpenPopup", rewards, exit, next);
    }
    void SetStop() { Pending("TowerRewardPopupState::SetStop"); }
};

inline const PopupClass<TowerRewardPopupState> kTowerRewardPopupClass;

}  // namespace gh
