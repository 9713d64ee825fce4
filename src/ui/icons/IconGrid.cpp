#include "ui/icons/IconGrid.h"

#include "engine/scene/FieldList.h"
#include "ui/rows/RecordView.h"

namespace gh {

RecordView& IconGrid::scrollList() const {
    return Get<RecordView>("");
}

int IconGrid::ColumnCount() const {
    return scrollList().Lanes();
}

void IconGrid::Fields(FieldList& field) {
    field("IconSize", IconSize);
    field("EnabledAddSlot", EnabledAddSlot);
}

}  // namespace gh
