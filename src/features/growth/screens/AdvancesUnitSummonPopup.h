#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

class AdvancesConditionInstance;
struct AdvancesConditionInfo;
struct UnitIconInfo;

// The storehouse's panel about one advanced hero: what the next step takes, and the choice of the hero who is used up
// for it.
class AdvancesUnitSummonPopup : public ScreenComponent<> {
public:
    void OnOpen(int32_t advancedHeroRscId);  // The choice stays as long as it is the same hero.
    void SetUI();                            // After the player's souls have changed.

    int32_t AdvancesUnitRscId() const { return rscId_; }
    float PlayStepUp() const;  // Answers how long that takes.

private:
    const AdvancesConditionInstance& Progress() const;

    void ShowSteps() const;
    void ShowMaterial(int32_t index, const AdvancesConditionInfo& condition) const;
    void OnMaterial(int32_t index);
    std::string_view WhyNoSummon() const;

    // --- The choice

    void OpenSelectHero();
    void MarkHero(int64_t unitId);
    void MarkEntry(UnitIconInfo& entry) const;
    void OnUnitSelect();
    void HideSelectHero();

    int32_t rscId_ = 0;
    int64_t selectedUnitId = 0;  // 0 for none.
    int64_t markedUnitId_ = 0;   // In the list, until the player confirms it.
};

}  // namespace gh
