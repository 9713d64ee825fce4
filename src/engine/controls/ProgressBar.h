#pragma once

#include "engine/controls/SpriteControl.h"

namespace gh {

// A bar that fills from the left:  bar 300x24 value=0.5
// With a picture it is a row of such signs:  bar 180x36 picture=★
class ProgressBar : public SpriteControl {
public:
    float value = 0;    // From 0 to 1; kept as it is set.
    bool bare = false;  // Its empty part is not drawn, so that a bar behind it shows.

    ProgressBar() : SpriteControl({300, 24}) {}

    float FilledShare() const;  // What is drawn of the value.

    void OnAdded() override {}  // A bar has no touch area, so it covers no button.
    void Fields(FieldList& field) override;
};

}  // namespace gh
