// The result of a story stage: its stars and rewards beside the heroes, and the ways on.

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Button.h"
#include "engine/controls/Graphic.h"
#include "engine/controls/ScreenPlacement.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFServerManager.h"

namespace gh {

namespace {

struct StoryButton {
    std::string_view path, operation;
    std::string_view label = {}, key = {};
};
constexpr StoryButton kStoryButtons[] = {
    {"Button/Button_OK", "BattleEndButton", "Button/Button_OK/Text_Button_OK", "Common_WorldMap"},
    {"Button/Button_Replay", "BattlePlayAgainButton", "Button/Button_Replay/Text_Button_Replay", "Common_Regame"},
    {"Button/Button_NextStage", "BattleNextStageButton", "Button/Button_NextStage/Text_Button_NextStage",
     "Common_NextGame"},
    {"Button/Button_PrevStage", "ButtonPrevStageButton", "Button/Button_PrevStage/Text_Button_PrevStage",
     "Common_PrevGame"},
    {"Button_Hero/02Hero Button", "openHeroPubUI_Button", "Button_Hero/02HeroText", "Common_Hero"},
    {"Button_Post/PostButton", "openPostPopup_Button", "Button_Post/PostText", "Common_Mail"},
    {"Button_Village/02Hero Button", "gotoVillageFromBattle_Button", "Button_Village/02Hero Button/Text",
     "Common_ToVillage"},
    {"EnergyGroup/Button", "OpenShop_EnergyTap_Button"},
};

// They stay disabled until all rewards have been shown.
void SetStoryButtons(const ResultPanel& panel, const Stage& stage, bool isWon) {
    for (const StoryButton& button : kStoryButtons) {
        if (!button.label.empty()) panel.SetTextById(button.label, button.key);
        panel.Bind(button.path, button.operation);
        panel.Enable(button.path, false);
    }
    panel.ShowEnergyMail();
    panel.SetActive("Button/Button_PrevStage", !isWon && !DungeonSet::Check_FRIST_NORMAL_STAGE(stage));
    panel.SetActive("Button/Button_NextStage", isWon && !stage.DungeonClearStage());
    Hud::Center(panel.Find("Button"));
}

void AnchorStoryGroups(const ResultPanel& panel) {
    panel.Anchor("Button_Hero", HorizontalEdge::None, VerticalEdge::Bottom);
    panel.Anchor("Button_Post", HorizontalEdge::None, VerticalEdge::Bottom);
    panel.Anchor("Button_Village", HorizontalEdge::Left, VerticalEdge::Bottom);
    panel.Anchor("TeamLevelGroup", HorizontalEdge::Left, VerticalEdge::Top, {120, 0});
    panel.Anchor("EnergyGroup", HorizontalEdge::Left, VerticalEdge::Top, {380, 0});
}

void DimStars(const ResultPanel& panel) {
    for (const char* star : {"Star1", "Star2", "Star3"}) {
        for (const char* picture : {"Star01", "Star01_EF"}) {
            if (auto* shown = panel.Find<Graphic>(Format("{0}/{1}", star, picture))) shown->color = Hud::color_hide;
        }
    }
}

// Until the first dungeon is cleared.
bool NeedsGuiding() {
    const Stage* lastOfFirstDungeon = DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, 5);
    return !TutorialManager::IsTutorialPlaying() && lastOfFirstDungeon && !lastOfFirstDungeon->ClearStage;
}

}  // namespace

void BattleResult::SetSceneForNormal() {
    const Stage& stage = Battle::CurrentStage();
    OpenPanel("BattleHUD/Normal/ResultUI");
    Hud::SetActive(battleObject, "BattleHUD/Normal/StageBoard", false);
    SetStoryButtons(panel, stage, IsWon());
    AnchorStoryGroups(panel);

    panel.SetText("DungeonName/Text_DungeonName", BattleInfo::CurrentDungeon->field_name);
    panel.SetText("DungeonName/Text_StageName", stage.field_name);
    Hud::Center(panel.Find("DungeonName"));
    panel.ShowPlayerLevel();
    panel.ShowEnergy();
    DimStars(panel);
    SetTitleSprite();
    if (NeedsGuiding()) ShowToNextStageIndicator(true);

    rewardRow.SetRewardItemsForNomal(reward);
    if (QFServerManager::IsChinaServerAndLanguage()) panel.SetTextById("RewardBoard/Text", "Common_RewardForVorad");
}

void BattleResult::SetTitleSprite() const {
    panel.SetActive("UIFrame/StageClear", IsWon());
    panel.SetActive("UIFrame/StageFail", !IsWon());
}

void BattleResult::ReleaseButtons() {
    for (const StoryButton& row : kStoryButtons) {
        auto* button = panel.FindOptional<Button>(row.path);
        if (button && button->Object().ActiveInHierarchy()) button->SetControlIsEnabled(true);
    }
    Game::isFirstNormalDungeonCleared = true;
    if (BattleSpeed::IsRepeating()) StartNextRun();
}

}  // namespace gh
