// The result of a world raid battle: how the player and the group stand now, and a box by the waves that were cleared.

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/result/BattleResult.h"
#include "battle/result/scenes/BoxScene.h"
#include "battle/squads/Battlefield.h"
#include "engine/words/Says.h"
#include "features/worldraid/WorldRaidManager.h"

namespace gh {

namespace {

void ShowChange(const ResultPanel& panel, std::string_view group, int64_t gain) {
    const ObjectPart line(panel.Find(group));
    line.SetActive("Rank_up", gain > 0);
    line.SetActive("Rank_down", gain < 0);
    const std::string_view mark = gain > 0 ? "Rank_up" : "Rank_down";
    line.SetText(Format("{0}/Text", mark), std::to_string(std::abs(gain)));
    Says::On(line.Get(mark), Format("{0} {1:N0}, now", gain > 0 ? "up" : "down", std::abs(gain)));
}

void ShowRaidGroup(const ResultPanel& panel, const WorldRaidGroupInfo& group, bool wasKnown) {
    BoxScene::ShowScore(panel, "04wave", "WorldRaidResult_GroupRank", group.group_rank);
    ShowChange(panel, "04wave", group.group_before_rank < 1 ? 0 : int64_t{group.group_before_rank} - group.group_rank);
    BoxScene::ShowScore(panel, "05RaidPoint_Record", "WorldRaidResult_GroupRankScore", group.group_score);
    const int64_t gain = wasKnown ? int64_t{group.group_score} - group.group_before_score : 0;
    ShowChange(panel, "05RaidPoint_Record", gain);
    panel.SetActive("05RaidPoint_Record/Text_Title/New", gain > 0);
}

void ShowRaidPlayer(const ResultPanel& panel, const WorldRaidUserInfo& player, bool wasKnown) {
    BoxScene::ShowScore(panel, "04", "WorldRaidResult_UserRank", player.MyRank());
    ShowChange(panel, "04", wasKnown ? int64_t{player.before_rank} - player.MyRank() : 0);
    BoxScene::ShowScore(panel, "05", "WorldRaidResult_UserRankScore", player.battle_score);
    panel.SetActive("05/Text_Title/New", wasKnown && player.battle_score > player.before_score);
    BoxScene::ShowScore(panel, "06", "WorldRaidResult_UserRankBestScore", player.best_score);
    panel.SetActive("06/Text_Title/New", player.best_score > player.before_best_score);
}

}  // namespace

void BattleResult::SetSceneForWorldRaid() {
    const WorldRaidManager& raid = Game::worldRaidManager();
    const WorldRaidUserInfo& player = raid.worldRaidUserInfo;

    SetAniState(RESULT_ANI_STATE::NONE);
    Battlefield::Running().display.HideBattleResultUI_ByBattleType(false);
    OpenPanel("BattleHUD/WorldRaid/04BattleResult");
    BoxScene::SetScoredScene(*this, TreasureBoxes::ForWorldRaid(reward, player.cleard_wave),
                             "WorldRaidBattlePlayAgainButton");

    // On a slow line the battle may have begun before the group had come. Each of its members has a rank.
    const bool wasKnown = player.before_rank > 0;
    ShowRaidGroup(panel, raid.worldRaidGroupInfo, wasKnown);
    ShowRaidPlayer(panel, player, wasKnown);
    BoxScene::ShowTries(panel, player.BattlCount(), player.raid_battle_count_max_today);
    SetAniState(reward.RewardItems().empty() ? RESULT_ANI_STATE::WORLD_RAID_END : RESULT_ANI_STATE::WORLD_RAID_OPEN);
}

}  // namespace gh
