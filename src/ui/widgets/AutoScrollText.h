#pragma once

#include "ui/widgets/ScrollingText.h"

namespace gh {

// A ticker whose line comes in at one side and leaves at the other. Stopped, it shows what fits, with "...".
//
//     Notice   at=0,300 AutoScrollText viewableSize=600x40 scrollDuration=8
class AutoScrollText : public ScrollingText {
public:
    float scrollEndPosition = 2;

    AutoScrollText() : ScrollingText(1, 0, -1) {}

    void Fields(FieldList& field) override;

private:
    void FillOtherLabels() override;
    float EndPosition() const override { return scrollEndPosition; }
};

}  // namespace gh
