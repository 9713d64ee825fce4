// The result of a world boss battle: the player's rank and scores, and a box by the wave that was reached.

#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/result/scenes/BoxScene.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "data/GeneralData.h"
#include "engine/base/Error.h"
#include "engine/controls/SpriteText.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/BossRaidItem.h"

namespace gh {

namespace {

void ShowBossRank(const ResultPanel& panel, bool hasRisen) {
    BoxScene::ShowScore(panel, "04wave", "Common_PopupRanking", BossRaidInfo::Instance().MyInfo.Rank());
    const auto* title = panel.Find<SpriteText>("04wave/Text_Title");
    GameObject* mark = panel.Find("04wave/Rank_up");
    if (!title || !mark) return;
    mark->localPosition = {title->TotalWidth() / 2 + 16, title->Object().localPosition.y, -1};
    mark->SetActive(hasRisen);
}

void ShowBossScores(const ResultPanel& panel, const BossRaidItem& boss, const Battle& battle) {
    BoxScene::ShowScore(panel, "05RaidPoint_Record", "Common_Score", boss.CurrentScore);
    panel.SetActive("05RaidPoint_Record/Text_Title/New_2", battle.isHighScoreRenew);
    BoxScene::ShowScore(panel, "06RaidPoint_BestRecord", "Common_HighScore", boss.BestHighScore);
    panel.SetActive("06RaidPoint_BestRecord/Text_Title/New_3", battle.isBestHighScoreRenew);
}

}  // namespace

void BattleResult::SetSceneForWorldBoss() {
    const auto boss = BattleInfo::CurrentBossRaidItem;
    if (!boss) throw NullReferenceError("the battle has no world boss");
    Battle& battle = Battlefield::Running();
    const GeneralData& general = GeneralData::GetGeneralData();

    SetAniState(RESULT_ANI_STATE::NONE);
    OpenPanel("BattleHUD/WorldBoss/04BattleResult");
    BoxScene::SetScoredScene(*this, TreasureBoxes::ForWorldBoss(reward, boss->WaveResult),
                             "WorldBossBattlePlayAgainButton");
    BoxScene::KeepFindsForChat(reward);
    panel.Bind(ResultButtonBar::kStop, "BattleAutoRepeatButton_On");
    buttons.ShowCountdownGroup(false);

    ShowBossRank(panel, std::exchange(battle.isRankUp, false));
    ShowBossScores(panel, *boss, battle);
    BoxScene::ShowTries(panel, general.worldbossInfo.RemainBossTryCount, general.world_boss_max_try_count);
    SetAniState(reward.RewardItems().empty() ? RESULT_ANI_STATE::WORLD_BOSS_END : RESULT_ANI_STATE::WORLD_BOSS_OPEN);
}

}  // namespace gh
