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

    bool RunsOn();       // The fight goes on by itself.
    bool OffersSkill();  // One of the player's to choose has become ready since this was asked last.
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
    std::set<std::pair<const BattleSquadSlot*, int>> ready_;
};

}  // namespace gh
