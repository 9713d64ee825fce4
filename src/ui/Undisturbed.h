#pragma once

#include <functional>

#include "engine/base/Ref.h"

namespace gh {

class PopupState;
class SpriteText;

// What the game does by itself, such as the next battle of auto-repeat, waits for its player:
//
//     co_await Until(Undisturbed(3, this));
//
// This holds after so many seconds in which nobody has read: no finger was on the screen, and no other popup lay over
// the given one, or over the bare screen where none is given. Whoever has read has at least a second to stop what
// comes. The chat may stay open. On the terminal, where nobody is seen reading, each Enter lets one thing go on.
class Undisturbed {
public:
    // What is no longer wanted holds at once. The text shows the seconds that are left.
    explicit Undisturbed(float seconds, const PopupState* popup = nullptr, std::function<bool()> isWanted = {},
                         SpriteText* countdown = nullptr);

    bool operator()();

    // --- On the terminal
    static void AwaitEnter();  // Before each input.
    static bool IsWaiting();   // Whether something would go on with Enter.
    static bool LetOneGoOn();  // Enter does, and answers the same.

private:
    float left_;
    const PopupState* popup_;
    std::function<bool()> isWanted_;
    Ref<SpriteText> countdown_;
};

}  // namespace gh
