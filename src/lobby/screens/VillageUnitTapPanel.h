#pragma once

#include <cstdint>
#include <vector>

#include "ui/AbstractTabPanel.h"

namespace gh {

class Button;
class QFUnitInstance;
class UnitIcon;
struct UnitIconInfo;

// The hero hall's tab on which the player chooses who stands in the village. Leaving it stores the choice.
class VillageUnitTapPanel : public AbstractTabPanel {
public:
    void open() override;
    void update() override;
    void hide() override;
    void destroy() override;

    void SetVillageUnit(const QFUnitInstance& hero);  // Puts the hero in, or takes it out.
    static void FilterVillageUnitList(UnitIconInfo& entry);

private:
    // One place in the village. A tap on its frame sends its hero away.
    struct VillageUnitIcon {
        Ref<UnitIcon> icon;
        Ref<Button> btn;

        void Init(const ObjectPart& slot, Action onTap);
        void SetUI(int64_t unitId) const;  // Empty for a hero that the player does not have.
        void Clear();
    };

    void RemoveUnit(int32_t index);
    void ClearUnitIcon();

    std::vector<VillageUnitIcon> unitIconList;
};

}  // namespace gh
