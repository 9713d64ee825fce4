/*
 * Builds the prologue's battle from static data and opens its lesson. ListEnemies takes the place
 * of a server reply: it sets the tutorial stage, empties the enemy waves, fills them from the
 * stage's wave rows, and has BattleInfo derive the unit list from them. BeginLesson runs once the
 * battle exists and hands it over to the tutorial.
 */
#include "battle/setup/PrologueFight.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleBanners.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialManager.h"
#include "net/replies/BattleEnemies.h"

namespace gh {

namespace {

std::shared_ptr<QFUnitInstance> EnemyOf(const WaveUnit& row) {
    auto enemy = BattleEnemy::CreateUnit();
    // Enemies are numbered by negated position: the one at position 3 gets id -3. The placement in
    // ListEnemies uses the same number, which ties the two together.
    enemy->id = -row.pos;
    enemy->SetRSC_ID(row.rsc_id);
    enemy->lv = enemy->max_lv = row.lv;
    // The starting quality is read after the kind has been set.
    enemy->quality_now = enemy->quality_init();
    return enemy;
}

}  // namespace

void PrologueFight::ListEnemies() {
    const int32_t stageId = GeneralData::GetGeneralData().tutorial_stage_id;
    BattleInfo::SetStageInfo(DungeonDB::Instance().dungeonSet.GetDungeonStage(stageId));
    CommonPacket::ParserSub__battle_enemy_array({}, Game::BEnemy());  // Nobody of an earlier battle stays.
    // The enemy waves and the stage's wave ids advance side by side, the first id filling the
    // first wave. There must be at least as many waves as ids, because the iterator is not checked
    // against the end.
    for (auto wave = Game::BEnemy().begin(); const int32_t waveId : Battle::CurrentStage().waveList) {
        const WaveDetail& detail = Game::RSC().wave_detail->tDic.At(waveId);
        for (const WaveUnit& row : detail.tUnitList) {
            wave->AddUnit(EnemyOf(row));
            BattleEnemyUnitInfo& placement = wave->AddBattleEnemyUnitInfo(-row.pos);
            placement.pos = row.pos;
            placement.size = row.size;
        }
        (wave++)->waveid = waveId;
    }
    // This comes last because the list is made from the waves filled above.
    BattleInfo::Instance().MakeBattleDungeonUnitList();
}

void PrologueFight::BeginLesson(Battle& battle) {
    battle.banners.SetBossInfoText(1);
    // The lesson has to be made the current one before it can be run.
    TutorialManager::StartTutorial(TutorialType::BeforeMaxLevelBattle);
    TutorialManager::RunCurrentTutorial();
}

}  // namespace gh
