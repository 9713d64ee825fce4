#pragma once

#include <functional>
#include <string>

#include "Curiosity.h"
#include "engine/base/Math.h"

namespace gh {

// Where the player is: the top popup's name, or else the game state's.
std::string CurrentPlace();

// A player without a plan, who knows no screen: taps, drags, holds, types, goes back and waits, often before the screen
// has come to rest.
class RandomHand {
public:
    using Teller = std::function<void(std::string)>;  // Hears of each step before it is taken.

    RandomHand(Dice& dice, Teller tell) : dice_(dice), tell_(std::move(tell)) {}

    void TakeStep();

    // The steps of one who wants to get back to the village, and tries everything once more for that.
    void TurnHome() { homing_ = Curiosity(); }
    void TakeStepHome();

private:
    struct Spot {
        std::string name;
        Vector2 point;
    };

    void Tap(const Spot& spot);
    void TapTwice(const Spot& spot);
    void Hold(const Spot& spot);
    void Drag(const Spot& from, const Spot& to);
    void Type();
    void GoBack();
    void Watch();
    void Pause();

    Spot Choose(Curiosity& curiosity);
    Spot AnyThing();
    Spot Anywhere();

    Dice& dice_;
    const Teller tell_;
    Curiosity exploring_{Curiosity::Taste::OfItsOwn}, homing_;
};

}  // namespace gh
