#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/loop/BattleStates.h"
#include "engine/base/Ref.h"

namespace gh {

class Battle;
class BattleLog;
class BattleSquadSlot;

// Tells the running battle, a line an action:  Your Tamsin Ashgrove uses Cinder Cut: Moss Hopper -198 (critical, falls)
class BattleTeller {
public:
    explicit BattleTeller(std::function<void(std::string_view)> tell) : tell_(std::move(tell)) {}

    void Look();  // After each frame.

    bool RunsOn();  // The fight goes on by itself.
    // Something has changed since this was asked last: a skill is ready or has been used, or a hero has fallen. So it
    // does after each round in which a skill is ready. On full auto it asks once, or nobody could change that.
    bool Asks();

    // What the player's side is told to do: the skill that is chosen, and what the one does that is being used.
    struct Choice {
        AutoStartState mode{};
        const BattleSquadSlot* hero = nullptr;
        int32_t skill = 0;
        const BattleLog* deed = nullptr;

        bool IsNewSince(const Choice& former) const;  // By the player, neither taken back nor made by another mode.
    };
    Choice Chosen() const;

private:
    struct Fighter {
        int64_t id = 0;
        std::string name;
        int32_t hitPoints = 0, shield = 0, rest = 0;  // Until its skills are ready.
        const BattleSquadSlot* place = nullptr;
        std::vector<std::string> words = {};  // That have risen from there.

        bool IsMine() const { return id > 0; }
        std::string Called() const { return (IsMine() ? "your " : "") + name; }
    };

    struct Loss {
        std::string name, culprit;
    };

    static std::vector<Fighter> Fighters();
    Fighter* FighterWith(int64_t id);
    bool HasFallen(const Fighter& now);
    std::optional<Fighter> Replaced(const Fighter& newcomer) const;
    void Begin(const BattleLog& action);
    bool Joins(const BattleLog& action);
    void Hear(const BattleLog& action);
    void Tell();
    void TellLine(std::string line) const;
    std::string ChangeOf(const Fighter& now, const std::string& culprit);
    void TellWave() const;
    void TellOutcome();

    std::function<void(std::string_view)> tell_;
    Ref<Battle> battle_;
    int32_t wave_ = 0;
    bool isOver_ = false;

    // The action that was begun last. It is told when the next one begins or the player is asked.
    bool isActing_ = false;
    std::vector<Fighter> actors_;
    int64_t target_ = 0;
    std::string deed_;
    std::vector<std::string> harms_;       // Lasting effects, and whose they are.
    std::vector<Fighter> before_, after_;  // The first is empty once it is told.
    size_t heard_ = 0;                     // Of its texts.

    std::map<int64_t, Loss> fallen_;  // Of the player's side.

    static constexpr int kFallen = -1;
    int deeds_ = 0;                                             // Of the player's heroes since then.
    bool wasByHand_ = false;                                    // Or could have been.
    std::set<std::pair<const BattleSquadSlot*, int>> chances_;  // Skills that are ready, and who has fallen.
};

}  // namespace gh
