#pragma once

#include "ui/widgets/ScrollingText.h"

namespace gh {

// A ticker without a jump: a line that is too long for the window is followed by its own copy.
//
//     Name   at=0,300 AutoScrollTextAntiSync viewableSize=240x40 scrollDuration=5
class AutoScrollTextAntiSync : public ScrollingText {
public:
    AutoScrollTextAntiSync() : ScrollingText(2, 10, 0) {}

    float scrollCheckPosition() const;  // At which the second copy stands where the first began.

private:
    void FillOtherLabels() override;
    float EndPosition() const override { return scrollCheckPosition(); }
};

}  // namespace gh
