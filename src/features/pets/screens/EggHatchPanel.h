#pragma once

#include <cstdint>

#include "features/pets/screens/PetTabPanel.h"

namespace gh {

// The tab on which eggs hatch: the slots, and the eggs that wait for one.
class EggHatchPanel : public PetTabPanel {
public:
    static constexpr int32_t eventLimitTime = 86400;  // With less left, an event's countdown is red.

    void Init() override;
    void Open() override;
    void OnTop() override { UpdateSlots(); }
    void UpdateUI() override;
    void GameLoop() override;

    GameObject* FindEgg(int32_t rscId) const;  // Scrolls to its row; none if the player has none.

private:
    void ShowSlots() const;
    void ShowEggs() const;
    void UpdateSlots() const;
    void CheckEventUI() const;
};

}  // namespace gh
