#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

namespace gh {

class Animation;
class Battle;
class BattleLog;
class BattleSquadSlot;
class GameObject;

// Tells the running battle, a line an action:  Your Tamsin Ashgrove uses Cinder Cut: Moss Hopper -198 (critical, falls)
class BattleTeller {
public:
    explicit BattleTeller(std::function<void(std::string_view)> tell) : tell_(std::move(tell)) {}

    void Look();  // After each frame.

    bool RunsOn();  // The fight goes on by itself.
    // Something has changed since this was asked last: a skill is ready or has been used, or a hero has fallen. On full
    // auto it asks once, or nobody could change that.
    bool Asks();
    static const GameObject* SkillToBegin();  // While the wave waits for one to be chosen: that which is ready first.

private:
    struct Fighter {
        int64_t id = 0;
        std::string name;
        int32_t hitPoints = 0, shield = 0;
        std::vector<std::string> words = {};  // That have risen from there.

        bool IsMine() const { return id > 0; }
        std::string Called() const { return (IsMine() ? "your " : "") + name; }
    };

    struct Loss {
        std::string name, culprit;
    };

    static std::vector<Fighter> Fighters();
    Fighter* FighterWith(int64_t id);
    void Begin(const BattleLog& action);
    void HearWords();
    void Tell();
    std::string ChangeOf(const Fighter& now, const std::string& culprit);
    void TellWave() const;
    void TellOutcome() const;

    std::function<void(std::string_view)> tell_;
    Ref<Battle> battle_;
    int32_t wave_ = 0;
    bool isOver_ = false;

    // The action that was begun last. Its words may still rise when it is over, so it is told when the next one begins.
    bool isActing_ = false;
    Fighter actor_;
    std::string deed_;
    std::vector<Fighter> before_;       // Empty once it is told.
    std::set<const Animation*> aloft_;  // The words that rise now.

    std::map<int64_t, Loss> fallen_;  // Of the player's side.

    static constexpr int kFallen = -1;
    bool wasByHand_ = false;                                    // Or could have been.
    std::set<std::pair<const BattleSquadSlot*, int>> chances_;  // Skills that are ready, and who has fallen.
};

}  // namespace gh
