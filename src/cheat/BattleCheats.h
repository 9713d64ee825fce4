#pragma once

#include "engine/base/PerRun.h"

namespace gh {

class Battle;

// What developers switch on in battles. It works from outside them, once a frame, and lasts for the run.
struct BattleCheats {
    static BattleCheats& Instance() { return PerRun<BattleCheats>(); }

    bool NotDieHero = false, NotDieEnemy = false;  // That side has all its hit points again at each frame.
    bool SkillCoolTime = false;                    // The heroes' skills are always ready.
    float speed = 0;                               // In place of the player's; 0 for none.

    void Apply(Battle& battle) const;
};

}  // namespace gh
