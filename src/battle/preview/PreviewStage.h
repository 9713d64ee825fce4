#pragma once

#include <cstdint>

#include "battle/squads/BattleSquad.h"

namespace gh {

class PreviewCast;
struct ActiveSkill;

// The two squads of the skill preview, and what is set up on them so that a skill has something to do.
class PreviewStage {
public:
    static constexpr int32_t unit_full_hp = 99999;

    BattleSquad heroSquad{SquadSide::HERO, SquadUse::FOR_PREVIEW};
    BattleSquad enemySquad{SquadSide::ENEMY, SquadUse::FOR_PREVIEW};

    BattleSquadSlot& HeroSlot() const { return *heroSquad.GetSquadSlotCenter(); }
    BattleSquadSlot& ScarecrowSlot() const { return *enemySquad.GetSquadSlotCenter(); }
    BattleSquadSlot* SearchSlotOnBattlefield(int64_t unitId) const;  // Or none.

    void Fill(const PreviewCast& cast);
    void SetModels();  // Once they are in the pools.

    void Prepare(const ActiveSkill& skill);  // Before each run.
    void Tidy(const ActiveSkill& skill);     // Takes away what its runs have left.
    void Rest();                             // Everybody stands at home.
    void ReSetHeroSlot();                    // Alive again, and without its creatures.

private:
    BattleSquadSlot& GhostSlot() const { return *heroSquad.squad[1]; }
    void SetGhostSlot();
};

}  // namespace gh
