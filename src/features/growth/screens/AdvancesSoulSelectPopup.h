#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The storehouse's panel in which the player picks the kind of souls that soul boxes turn into.
class AdvancesSoulSelectPopup : public ScreenComponent<> {
public:
    void OnOpen();
};

}  // namespace gh
