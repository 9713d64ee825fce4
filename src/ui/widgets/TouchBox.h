#pragma once

#include <string_view>

#include "engine/scene/Routine.h"
#include "ui/ScreenPart.h"

namespace gh {

class Animation;

// A treasure box that comes, waits shut, and opens once the player touches the screen. The style .touch-box has six,
// from the finest down, and room for what was in it. A popup tells the whole in a routine:
//
//     RewardFrame   .touch-box              Routine PrizePopupState::Present() {
//       Prizes        off row                   auto& box = Get<TouchBox>("RewardFrame");
//                                               co_await box.Opened(2);
//                                               SetActive("RewardFrame/Prizes", true);
//                                               co_await box.Touched();
//                                               Close();
//                                           }
//
// No touch counts while another popup lies over it.
class TouchBox : public ScreenComponent<> {
public:
    Routine Opened(int box);  // From 1. It ends as the box opens, while the light of what was in it begins.
    Routine Touched();        // It ends with the next touch, once the light has settled and the box says so.

private:
    Animation& Player() const;
    Routine Played(std::string_view clip);
    bool IsTouched() const;
};

}  // namespace gh
