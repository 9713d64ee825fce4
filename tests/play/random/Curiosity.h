#pragma once

#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "support/Dice.h"

namespace gh {

// Chooses among the things that can be touched, and prefers what has been tried less. Those whose names differ only in
// digits are of one kind, so a long list weighs no more than a button. It remembers the touches that have brought each
// kind to light, and often takes that way again to something far off that is still new.
class Curiosity {
public:
    enum class Taste { None, OfItsOwn };  // With one it likes some kinds far better, so every player gets elsewhere.

    explicit Curiosity(Taste taste = Taste::None) : taste_(taste) {}

    size_t Choose(std::span<const std::string> things, Dice& dice);

private:
    struct Kind {
        double appeal = 1;
        int tries = 0;                 // Also those that did not get there.
        std::vector<std::string> way;  // The things to touch, up to one of this kind.
    };

    Kind& KindOf(const std::string& thing);
    void SetOut(Dice& dice);
    std::optional<size_t> NextOnTheWay(std::span<const std::string> things);
    size_t DrawNearby(std::span<const std::string> things, Dice& dice);

    Taste taste_;
    std::map<std::string, Kind> kinds_;
    std::map<std::string, int> tries_;  // Of single things.
    std::vector<std::string> wayHere_, wayAhead_;
    int patience_ = 0;  // The choices that are left until the next goal is set.
};

}  // namespace gh
