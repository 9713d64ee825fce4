#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace gh {

class BattleLog;

// Tells the running battle in the log, a line an action:  Tamsin Ashgrove, Cinder Cut: Moss Hopper -198 (falls)
class BattleTeller {
public:
    explicit BattleTeller(std::function<void(std::string_view)> tell) : tell_(std::move(tell)) {}

    static bool IsFighting();
    static bool FightsAlone();  // The game chooses the skills and starts the waves.

    void Look();  // After each frame.
    void TellOutcome() const;

private:
    struct Fighter {
        int64_t id;
        std::string name;
        int32_t hitPoints;
    };

    static std::vector<Fighter> Fighters();
    void Begin(const BattleLog& action);
    void End();

    std::function<void(std::string_view)> tell_;
    int32_t wave_ = 0;
    std::string action_;  // Empty between actions.
    std::vector<Fighter> before_;
};

}  // namespace gh
