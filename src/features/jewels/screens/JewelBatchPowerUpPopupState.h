#pragma once

#include "features/jewels/JewelBatchPowerUpManager.h"
#include "ui/PopupState.h"

namespace gh {

class JewelBatchPowerUpUserDataInfo;

// Powers up many jewels in one go. The player says which colours, levels and shapes count, and sees at once what that
// would make and cost.
class JewelBatchPowerUpPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_BATCH_POWER_UP_POPUP_STATE;

    JewelBatchPowerUpPopupState();
    static void OnOpen();

    void Start() override;
    void OnPressBackKey() override { OnClose(); }
    void End() override;

    void RefreshInventory();  // The player's jewels have changed.
    void ErrorRoutine();      // The server sees them otherwise: fetches them again, and closes.

    const JewelBatchPowerUpManager& Planner() const { return jewelPowerUpManger; }

private:
    using Shape = Jewel::JEWEL_SHAPE;

    static JewelBatchPowerUpUserDataInfo& Settings();
    void BindSettings();
    void UpdateState();
    void ShowColorChoice(Shape shape) const;
    void ShowRainbowSwitch(Shape shape) const;
    void ShowLevelSwitches() const;
    void ShowPlan();

    void OnColorChoice(Shape shape);
    void OnConfirm();
    void OnGuide();
    void OnClose();
    void SetAni(bool busy);
    Routine Send();
    Routine ReadGearAnew();

    JewelBatchPowerUpManager jewelPowerUpManger;
    bool isAni = false;  // A batch is on its way, or its result is shown.
};

}  // namespace gh
