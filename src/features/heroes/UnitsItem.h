#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "ui/icons/IconRow.h"

namespace gh {

class UnitIcon;
struct UnitIconInfo;

// One row of a list of heroes.
class UnitsItem : public IconRow {
public:
    enum class Direction { Vertical, Horizontal };

    Direction direction = Direction::Vertical;  // That in which its list scrolls.

    UnitsItem();

    void UpdateItem(const std::vector<std::shared_ptr<UnitIconInfo>>& infoList, int rowIndex, int columnCount,
                    const InputHandler& del);
    UnitIcon* GetUnitByID(int64_t unit_id) const;

    void Fields(FieldList& field) override;

private:
    void PlaceSlot(const Slot& slot, float place) const override;
};

}  // namespace gh
