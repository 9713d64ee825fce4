#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Routine.h"

namespace gh {

class Animation;

// A clip that leads to a result, and that a touch skips after the first moment. The popup runs the routine and listens:
//
//     StartRoutine(show_.Play(Get<Animation>("Stage"), "Make_on", [this] { ShowResult(); }));
//     void InputListener() override { show_.Listen(); }
class ClipShow {
public:
    Routine Play(Animation& player, std::string_view clip, std::function<void()> onEnd,
                 std::string_view sound = "Summons01");
    void Listen();
    void Skip();  // As by a touch.

private:
    void Finish();

    bool canBeSkipped_ = false;
    std::string_view sound_;
    std::function<void()> onEnd_;
};

}  // namespace gh
