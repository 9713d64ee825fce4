#pragma once

#include <optional>

namespace gh {

// The speed of the battle behind a screen, which runs at the normal one until the screen gives it back.
class HeldBattleSpeed {
public:
    void Hold();
    void Forget() { speed_.reset(); }
    void Restore() const;

private:
    std::optional<float> speed_;  // As a time scale.
};

}  // namespace gh
