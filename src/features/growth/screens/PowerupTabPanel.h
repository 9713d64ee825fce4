#pragma once

#include <cstdint>

#include "features/growth/PowerupMaterialSearch.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/growth/screens/PowerUpPopupState.h"
#include "features/parties/PartySet.h"
#include "lobby/VillageUnitManager.h"

namespace gh {

// Powers a hero up with up to six others, each of which is an attempt with a chance of its own. An automatic run picks
// them by the player's rules, and goes on by itself until it ends: every way out of it leads through StopAutoPowerup.
class PowerupTabPanel : public GrowthSubTabPanel {
public:
    PowerupTabPanel();

    using GrowthSubTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void hide() override;
    void destroy() override;
    void ToInitState() override;

    void OnAutoSelectButton();

protected:
    int32_t Cost() const override;  // Of one attempt.
    void ShowInfo() override;
    void AskToGrow() override;
    QFNetResultPtr SendRequest() override;
    void ShowResult(const std::any& result) override;
    void TakeTarget(const Hero& hero) override;
    void TakeMaterial(const Hero& hero) override;
    std::vector<Hero> UsedUp() const override;
    void GoOn() override;

private:
    UnitPowerupSettingInfo::TargetSetting* Rules() const;  // For the target's grade; none without a target.
    int32_t GetPowerupMaxCost() const;
    void ShowCost() const;
    void ShowMaterialSlots() const;
    void OnAnswer(PowerUpPopupState::Answer answer);
    void OnAutoSettingButton();

    // --- The automatic run

    void AskAutomatically(const PowerupMaterialSearch::Slots& materials, int32_t lastSlot);
    void GoOnAutomatically();
    void StopAutoPowerup(bool showButton);

    enum class SuccessBreak { NotChosen, No, Yes };  // Whether a success ends the run.

    float ScrollPosittion = 0;  // Where the target was picked.
    bool IsCustomMaterialSelect = false;
    bool IsAutoPowerup = false;
    SuccessBreak AutoPowerupSuccessBreak = SuccessBreak::NotChosen;
    int32_t lastSlotNumber = 0;
    PowerupMaterialSearch::Slots m_auto_materialUnit;
    bool isOneSuccessEnough_ = false;  // For the request.
    Hero m_prevtargetUnit;
    PartySet partiesBefore_;            // All whom it may use up leave theirs,
    VillageUnitManager villageBefore_;  // and the village.
};

}  // namespace gh
