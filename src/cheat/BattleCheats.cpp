/*
 * Tops up the hit points of living slots, clears running skill waits and overrides the time scale,
 * as the switches ask, while the battle is in its fighting state.
 */
#include "cheat/BattleCheats.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/squads/BattleSquad.h"
#include "engine/base/Time.h"

namespace gh {
namespace {

void Heal(const BattleSquad& squad) {
    for (BattleSquadSlot* slot : squad.Living()) {
        if (slot->HP() < slot->MAX_HP()) slot->SetHP_DIR(slot->MAX_HP());
    }
}

}  // namespace

void BattleCheats::Apply(Battle& battle) const {
    if (battle.state != BATTLE_STATE::FIGHTING) return;
    if (NotDieHero) Heal(battle.heroSquad);
    if (NotDieEnemy) Heal(battle.enemySquad);
    if (SkillCoolTime) {
        for (BattleSquadSlot* hero : battle.heroSquad.Living()) {
            if (hero->GetCurrentSkillCoolTime() > 0) hero->InitSkillCooltime();
        }
    }
    // A speed back at 0 changes nothing here: whoever clears it has to restore the player's own.
    if (speed > 0 && Time::TimeScale() > 0) Game::SetTimeScale(speed);  // It is 0 while the battle is paused.
}

}  // namespace gh
