#pragma once

#include <cstdint>

#include "ui/AbstractTabPanel.h"

namespace gh {

class QFUnitInstance;
struct UnitIconInfo;

// The hero hall's tab on which the player chooses who stands in the village. Leaving it stores the choice.
class VillageUnitTapPanel : public AbstractTabPanel {
public:
    void open() override;
    void update() override;
    void hide() override;
    void SetUIText() override;

    void SetVillageUnit(const QFUnitInstance& hero);  // Puts the hero in, or takes it out.
    static void FilterVillageUnitList(UnitIconInfo& entry);

private:
    ObjectPart Slot(int32_t index) const;
    void ShowSlot(int32_t index, int64_t unitId) const;
    void RemoveUnit(int32_t index);
};

}  // namespace gh
