#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/ListItem.h"

namespace gh {

// A list row that holds other controls. With a size in its template line, that size is fixed:  item 600x100
// Classes derived from it call its Start and OnDestroy from their own.
class ListItemContainer : public Component, public Control, public ListItem {
public:
    using Component::Object;

    Component& AsComponent() final { return *this; }
    void Start() override { StartItem(); }
    void OnDestroy() override { LeaveList(); }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
