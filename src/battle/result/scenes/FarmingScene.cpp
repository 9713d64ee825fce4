// The results of the farming dungeons: after a win a treasure box, after a loss none.

#include "battle/loop/Battle.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/result/scenes/BoxScene.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/ScreenPlacement.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {

namespace {

TreasureBoxes::Boxes BoxesOfThisDungeon(const BattleResultReward& reward) {
    using enum DUNGEON_CATEGORY;
    switch (Battle::Category() == GOD_EQUIPMENT ? EQUIPMENT : Battle::CurrentStage().DungeonCategory()) {
        case EQUIPMENT: return TreasureBoxes::ForEquipment(reward);
        case JEWEL: return TreasureBoxes::ForJewels(reward);
        case ADVANCE: return TreasureBoxes::ForSouls(reward);
        default: return TreasureBoxes::ForEvent(reward, BattleInfo::CurrentEventDungeonType);
    }
}

// The points that a further run would be paid with. The icons are called after their goods types.
struct Challenge {
    std::string_view icon;
    std::string text;
};

Challenge ChallengeOfThisDungeon() {
    const UserStat& stat = UserStat::MyStat();
    switch (Battle::Category()) {
        case DUNGEON_CATEGORY::GOD_EQUIPMENT:
            return {"81", Format("{0}/{1}", stat.MythorogyEfarmingP(), stat.MythologyEfarmingPLimit())};
        case DUNGEON_CATEGORY::ADVANCE: return {"83", Format("x{0}", stat.UnitAdvanceFarmingP())};
        case DUNGEON_CATEGORY::EVENT: return {};
        default: return {"13", Format("{0}/{1}", stat.FarmingP(), stat.FarmingPDefaultLimit())};
    }
}

void ShowChallenge(const ResultPanel& panel) {
    const Challenge challenge = ChallengeOfThisDungeon();
    const ObjectPart counter(panel.Find("Challenge"));
    for (const std::string_view icon : {"13", "81", "83"}) counter.SetActive(icon, icon == challenge.icon);
    counter.SetText("Text_Challenge", challenge.text);
    Hud::Center(counter.RootObj());
}

// The equipment dungeon also gives the points that open the mythology dungeon.
void ShowMythologyPoints(const ResultPanel& panel) {
    const int32_t points = UserStat::MyStat().MythorogyEfarmingP(), limit = UserStat::MythologyEfarmingPLimit();
    panel.SetTextById("Text_NoticeFull", "Common_MythologyEFarmingP_Limit", points, limit);
    if (Battle::Category() != DUNGEON_CATEGORY::EQUIPMENT) return;
    panel.Anchor("EnergyGroup", HorizontalEdge::Right, VerticalEdge::Top, {500, -40});
    ObjectPart(panel.FindOptional("EnergyGroup"))
        .SetText("Text_Energy", Format(points < limit ? "{0}/{1}" : "[#FF3F3FFF]{0}/{1}", points, limit));
}

void SetFarmingButtons(const BattleResult& result) {
    const ResultPanel& panel = result.panel;
    panel.Bind(ResultButtonBar::kExit, "BattleEndButton");
    panel.Bind(ResultButtonBar::kReplay, "BattlePlayAgainButton");
    panel.Bind(ResultButtonBar::kStop, "BattleAutoRepeatButton_On");
    panel.SetActive("08Button/02Button", true);
    panel.Enable(ResultButtonBar::kReplay, !BattleSpeed::IsRepeating());
    result.buttons.ShowCountdownGroup(BattleSpeed::IsRepeating());
    result.buttons.ShadeReplayWithoutTries();
}

void ShowFarmingWin(BattleResult& result, int boxCount, const TreasureBoxes::Boxes& chosen) {
    result.SetAniState(BattleResult::RESULT_ANI_STATE::EQUIPJEWEL_OPEN);
    result.panel.SetTextById("00Title/Text_Result", "BattleResult_Result");
    BoxScene::ShowBoxes(result.panel, boxCount, chosen);
    ShowChallenge(result.panel);
    result.rewardRow.SetRewardItemsForBox(result.reward, 0);
    SetFarmingButtons(result);
    Battlefield::Running().display.ContinualButtonControlIsEnabled(false);
}

}  // namespace

void BattleResult::LeaveOrTryAgain() {
    Battle& battle = Battlefield::Running();
    Hud::SetActive(panel.RootObj(), false);
    // Without the means for another battle, the player would wait for nothing.
    const bool triesAgain =
        BattleSpeed::IsRepeating() &&
        UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::CONTINUE_AUTO_REPEAT_BATTLE) &&
        ReplayNeeds::CheckReplay(Battle::CurrentStage());
    battle.display.ContinualButtonControlIsEnabled(triesAgain);  // Auto-repeat can be stopped while somebody reads.
    SetAniState(RESULT_ANI_STATE::LOST);
    triesAgain ? StartNextRun() : BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
}

void BattleResult::SetSceneForEquipJewel() {
    OpenPanel("BattleHUD/EquipJewel/BattleResult");
    if (!IsWon()) return LeaveOrTryAgain();
    ShowFarmingWin(*this, 15, BoxesOfThisDungeon(reward));
    ShowMythologyPoints(panel);
    BoxScene::KeepFindsForChat(reward);
}

void BattleResult::SetSceneForPet() {
    OpenPanel("BattleHUD/Pet/BattleResult");
    if (!IsWon()) return LeaveOrTryAgain();
    ShowFarmingWin(*this, 12, TreasureBoxes::ForPets(reward, BattleInfo::Instance().CurrentPetFloor));
}

void BattleResult::SetSceneForRune() {
    OpenPanel("BattleHUD/Rune/BattleResult");
    if (!IsWon()) return LeaveOrTryAgain();
    ShowFarmingWin(*this, 3, TreasureBoxes::ForFloor(BattleInfo::Instance().CurrentRuneFloor));
}

}  // namespace gh
