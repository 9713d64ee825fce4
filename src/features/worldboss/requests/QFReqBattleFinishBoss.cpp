/*
 * Packs the outcome of a world boss battle into its finish request, from the running battle and
 * the player's statistics. Giving up is sent as a loss with its own flag.
 */
#include "features/worldboss/requests/QFReqBattleFinishBoss.h"

#include <algorithm>

#include "battle/loop/Battle.h"
#include "data/schema/DungeonRows.h"
#include "engine/text/JSONObject.h"
#include "player/UserStat.h"

namespace gh {

void QFReqBattleFinishBoss::MakePacket(JSONObject& json, int32_t stageId, BATTLE_RESULT_STATE result) {
    const Battle* battle = Battle::Instance();
    const bool gaveUp = result == BATTLE_RESULT_STATE::GIVEUP;
    // Counted from 1 and held to the stage's last wave; 0 without a battle.
    const int32_t wave = battle ? std::min(battle->WaveIndex() + 1, Battle::CurrentStage().wave_cnt) : 0;

    json.AddField("stage_id", stageId);
    json.AddField("giveup", gaveUp ? 1 : 0);
    json.AddField("winner", static_cast<int32_t>(gaveUp ? BATTLE_RESULT_STATE::LOSE : result));
    json.AddField("score", UserStat::MyStat().BossScore);
    // A win on wave 10 of 10 sends 11, a loss there 10.
    json.AddField("last_wave", result == BATTLE_RESULT_STATE::WIN ? wave + 1 : wave);
    json.AddField("turn_count", battle ? battle->global_total_turn_count_for_heroes : 0);
}

}  // namespace gh
