#pragma once

#include <memory>

namespace gh {

class QFUnitInstance;

// A run of the client with the sample data, whose player has every pet and artifact. It ends with this object.
class FittedPlayer {
public:
    static constexpr int kHeroes = 300;

    FittedPlayer();
    ~FittedPlayer();

    // With all that makes its stats costly: three pieces full of jewels, runes, a card and a costume.
    static std::shared_ptr<QFUnitInstance> MakeHero(int number);

private:
    std::shared_ptr<void> phone_;
};

}  // namespace gh
