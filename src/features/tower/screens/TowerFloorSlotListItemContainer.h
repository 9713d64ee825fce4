#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class TowerInfoDB;
struct Stage;
struct TowerReward;

// One line of the tower's list: a floor, or the end of the tower above or below them.
struct TowerFloor {
    int32_t floor = 0;  // One more than the last is the end that the player climbs to; 0 is the entrance.
    Stage* stage = nullptr;
    const TowerReward* reward = nullptr;

    bool operator==(const TowerFloor&) const = default;
};

// Shows one of them with what the player has achieved there, and who stands on it.
class TowerFloorSlotListItemContainer : public ScreenComponent<> {
public:
    void Show(const TowerFloor& shown);

private:
    void ShowEnd(const TowerFloor& end) const;
    void ShowLock(const TowerFloor& shown) const;
    void ShowReward(const TowerFloor& shown) const;
    void ShowBoss(const TowerFloor& shown) const;
    void FriendPositionCheck(int32_t floor);
};

}  // namespace gh
