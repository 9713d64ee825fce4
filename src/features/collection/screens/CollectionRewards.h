#pragma once

#include <cstdint>

#include "data/schema/CollectionRows.h"
#include "ui/ScreenPart.h"

namespace gh {

// One reward of a collection of heroes or pets. A tap tells what it is.
//
//     Reward1   use=Prefabs/Collection/Reward        Get<UnitCollectionReward>("Reward1").SetReward(reward, isClaimed);
class UnitCollectionReward : public ScreenComponent<> {
public:
    void SetReward(const CollectionRewardData& reward, bool cleared);

private:
    void OnRewardButton() const;

    CollectionRewardData m_rewardInfo;
};

// One reward of a summon mission: a scroll, or a box that holds one of several things.
class UnitSummonMissionReward : public ScreenComponent<> {
public:
    enum class REWARDTYPE { NONE, TICKET, RANDOMBOX = 3 };

    void SetReward(int32_t mission, bool cleared, REWARDTYPE provision);

private:
    void OnRewardButton() const;
    void OnHelpButton() const;

    REWARDTYPE rewardType = REWARDTYPE::NONE;
    int32_t missionID = 0, ticketRscId = 0;
};

}  // namespace gh
