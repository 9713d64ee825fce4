#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/ListItem.h"

namespace gh {

// A button that is itself a list row; a tap also selects it in its list:  itembutton 600x80 "Caption"
class ListButton : public Button, public ListItem {
public:
    using Component::Object;

    bool selected = false;

    Component& AsComponent() final { return *this; }
    void Start() override { StartItem(); }
    void OnDestroy() override { LeaveList(); }
    void Fields(FieldList& field) override;

protected:
    void OnTapped() override;
};

}  // namespace gh
