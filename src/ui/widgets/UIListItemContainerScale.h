#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Makes a row of a carousel smaller the farther it is from the middle of the screen. A row that has been moved within
// its list keeps its scale until it is back at the place where it started.
class UIListItemContainerScale : public Component {
public:
    int itemsInView = 0;  // So many row widths from the middle, it has shrunk to nothing.

    void Start() override { prevPosition = Object().localPosition; }
    void Update() override;
    void Fields(FieldList& field) override;

private:
    Vector3 prevPosition;
};

}  // namespace gh
