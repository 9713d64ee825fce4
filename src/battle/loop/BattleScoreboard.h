#pragma once

#include <cstdint>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;

// The score of a world boss or raid, and the turns that are left in the battles that limit them. Each operation works
// on the HUD of the current kind of battle, and does nothing where that has no such display.
class BattleScoreboard : public BattleMember {
public:
    using BattleMember::BattleMember;

    void Prepare();  // At the start of the battle.

    void ShowScoreAni(int64_t points);  // And adds them.
    void ShowBonusScore();              // For the turns that a cleared wave has left over.
    void ShowLeftCount();

private:
    int32_t TurnsLeft() const;
    bool IsScoring() const;
    GameObject* WriteScore();
    GameObject* FindTurns() const;
};

}  // namespace gh
