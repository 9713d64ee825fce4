#pragma once

#include "ui/rows/RecordView.h"

namespace gh {

// The part of a list of icons that does not depend on what it shows. Its object is a RecordView, whose rows are single
// slots; IconList says what is in them.
class IconGrid : public Component, public IPoolingObject {
public:
    Vector2 IconSize;
    bool EnabledAddSlot = false;    // Cells that sell more slots follow the last one.
    float PrevScrollPosition = -1;  // Where a screen parks the offset while it rebuilds the list.

    RecordView& scrollList() const;
    int ColumnCount() const;

    virtual void End() = 0;  // When the screen closes.
    void ReleaseObject() override { End(); }

    void Fields(FieldList& field) override;

protected:
    explicit IconGrid(Vector2 iconSize) : IconSize(iconSize) {}
};

}  // namespace gh
