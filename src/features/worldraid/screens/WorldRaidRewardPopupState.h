#pragma once

#include <string>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFGoodsTypeInstance;
struct RewardWorldRaid;

// What the world raid pays in the end: to each group by its place, and to each member by the place within the group.
// The rows that hold for the player as things stand are marked.
class WorldRaidRewardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_REWARD_POPUP_STATE;

    static std::string RanksOf(const RewardWorldRaid& reward);                         // "~10%"
    static std::vector<QFGoodsTypeInstance> BonusesOf(const RewardWorldRaid& reward);  // What its boxes may hold.

    void Start() override;

private:
    void ShowTab(bool isOfGroup) const;
    void ShowRanks() const;
    void ShowPlacesInGroup() const;
};

}  // namespace gh
