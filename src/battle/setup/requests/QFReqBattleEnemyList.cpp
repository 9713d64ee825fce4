/*
 * Asks for the enemies of one stage and floor and puts them into the shared Game::TOTEnemy(). The
 * popup is told last, once the new enemies are in place and the battle's artifacts are cleared.
 */
#include "battle/setup/requests/QFReqBattleEnemyList.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "net/RequestKind.h"
#include "net/replies/BattleEnemies.h"

namespace gh {

namespace {

const RegisteredRequest<QFReqBattleEnemyList> registered;

}  // namespace

void QFReqBattleEnemyList::MakePacket(JSONObject& json, int32_t stageId, int32_t floor) {
    json.AddField("stage_id", stageId);
    json.AddField("floor", floor);
}

void QFReqBattleEnemyList::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__battle_enemy_array(json["battle_enemy"], Game::TOTEnemy());
    Battle::artifact.Clear();
    // The player may have left the popup while the request was under way, so it is looked up only
    // when it is still stacked.
    if (Game::IsStackedSubGameState(TowerOfTreasureUIPopupState::kId))
        Game::Popup<TowerOfTreasureUIPopupState>().SetFloorInfo();
}

}  // namespace gh
