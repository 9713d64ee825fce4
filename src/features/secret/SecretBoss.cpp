/*
 * Derives from a boss's hero the numeric keys under which the dungeon tables are searched, and
 * fetches the rows. RewardKey is the base on which TurnKey builds, and the normal and the event
 * table are searched with the same TurnKey.
 */
#include "features/secret/SecretBoss.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "player/UserStat.h"

namespace gh {

std::shared_ptr<QFUnitInstance> SecretBoss::Hero(int32_t rscId) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(rscId);
    hero->quality_now = hero->quality_init();
    return hero;
}

// Quality 5 and purpose 2 give 502.
int32_t SecretBoss::RewardKey(int32_t rscId) {
    const Unit* row = UnitSys::GetRSC(rscId);
    return row ? row->quality * 100 + row->purpose : 0;
}

// Adds two digits for the attempt: key 502 and attempt 3 give 50203. Attempts must stay below 100,
// or they would run into the digits of the reward key.
int32_t SecretBoss::TurnKey(int32_t rscId, int32_t attempt) {
    return RewardKey(rscId) * 100 + attempt;
}

const SecretDungeonTurn* SecretBoss::Turn(int32_t rscId, int32_t attempt) {
    return Game::RSC().secret_dungeon_turn->tDic.Find(TurnKey(rscId, attempt));
}

const SecretDungeonEventTurn* SecretBoss::EventTurn(int32_t rscId, int32_t attempt) {
    return Game::RSC().secret_dungeon_event_turn->tDic.Find(TurnKey(rscId, attempt));
}

int32_t SecretBoss::LevelBonus() {
    const SecretDungeonTurnLevel* row = Game::RSC().secret_dungeon_turn_level->tDic.Find(UserStat::MyStat().Level());
    return row ? row->ratio : 0;
}

}  // namespace gh
