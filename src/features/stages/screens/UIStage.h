#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class UnitIcon;
struct Stage;

// A row of the stage list.
class UIStage : public ScreenComponent<> {
public:
    virtual void OnStageButton() = 0;
    virtual void Select() = 0;  // Also when the stage is locked.

protected:
    virtual void GotoSelectFriend() = 0;
    void SetDungeonBossUnitIcon(int32_t rscId);  // A stage without a boss shows no portrait.

    Stage* stage = nullptr;
    Ref<UnitIcon> boss_icon;
};

}  // namespace gh
