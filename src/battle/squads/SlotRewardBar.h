#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Ref.h"

namespace gh {

class BattleSquadSlot;
class GameObject;
class ProgressBar;

// The experience bar above one of the player's own heroes after a battle. Without one, all but the set-up does nothing.
class SlotRewardBar {
public:
    explicit SlotRewardBar(BattleSquadSlot& slot) : slot_(slot) {}

    Ref<GameObject> sruiObject;

    void SetRewardUI();
    void UnsetRewardUI();
    void SRUI_visible(bool visible);

    ProgressBar* EXP_Gauge() const;
    std::string InWords() const;  // Empty while it is not shown.
    void Set_EXP_Gauge(float share);
    void Set_Level_Text(int32_t level);
    void Set_Add_Exp(int32_t gain);
    void Set_Add_Max_Exp();
    void PlayLevelup();

private:
    BattleSquadSlot& slot_;
};

}  // namespace gh
