#pragma once

#include "ui/ScreenPart.h"

namespace gh {

// The two buttons of a party screen, of which one shows: the first starts to repeat the battle, the second stops it.
//
//     PartySelectUI/Auto_Button_{off,on}   .repeat-button
class RepeatButtons {
public:
    explicit RepeatButtons(GameObject& holder) : holder_(holder) {}

    void ShowPoints() const;
    void ShowRunning(bool isRunning) const;
    void ShowStart() const;  // Takes the point of a repeated battle. The first one of a run is free.

private:
    ObjectPart holder_;
};

}  // namespace gh
