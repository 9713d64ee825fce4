#pragma once

#include "ui/ScreenPart.h"

namespace gh {

class BeginnerGuideInstance;

// One beginner quest in detail: what is to be done, and a picture.
class BeginnerQuestPanel : public ScreenComponent<> {
public:
    void Show(const BeginnerGuideInstance* quest);  // Empty without one.
};

}  // namespace gh
