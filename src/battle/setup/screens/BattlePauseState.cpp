/*
 * Shows the pause menu of a battle, with one group of buttons for the tower and one for everything
 * else. Resuming goes through GameUI, giving up through the battle's finish, and a tower floor can
 * also be started over. Starting over works through shared state: OnReplay sets
 * BattleInfo::towerReplay, and the tower's finish reply clears it and ignores that one result.
 */
#include "battle/setup/screens/BattlePauseState.h"

#include "battle/loop/Battle.h"
#include "battle/loop/BattleFinish.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/result/GameUIReplay.h"
#include "battle/result/ReplayNeeds.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/GameUIBattle.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Control.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/screens/TowerDungeonPartySelectPopupState.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/IgnoreTimeAni.h"

namespace gh {

namespace {

const PopupClass<BattlePauseState> registered("Popup_BattlePause");

bool IsInTower() {
    return Battle::Category() == DUNGEON_CATEGORY::TOWER_OF_TREASURE;
}

std::string_view GivingUpWarning() {
    using enum DUNGEON_CATEGORY;
    switch (Battle::Category()) {
        case TOWER_OF_TREASURE: return "BattlePauseState_BattleStopTreasure";
        case PVP: return "BattlePauseState_BattleStopPvP";
        case GUILD: return "BattlePauseState_GuildBattleStop";
        case WORLD_BOSS: return "BattlePauseState_BossBattleExit";
        case WORLD_RAID: return "BattlePauseState_WorldRaidBattleExit";
        default: return "BattlePauseState_BattleStop";
    }
}

void GiveUp() {
    // Outside the tower the repeat setting is left as it is here.
    if (IsInTower() && BattleSpeed::isAutoRepeatPlayStateInDungeon())
        BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    // The battle may have ended while the question was open; there is then nothing to give up.
    if (Battle* battle = Battle::Instance()) battle->finish.BattlePauseExitButton();
}

}  // namespace

void BattlePauseState::SetUIText() {
    // Without a dungeon both texts stay as they are, and the stage is not looked up.
    if (!BattleInfo::CurrentDungeon) return;
    const std::string &dungeon = BattleInfo::CurrentDungeon->field_name, &stage = Battle::CurrentStage().field_name;
    SetText("Text_DungeonName", dungeon);
    SetText("Text_StageName", stage == dungeon ? "" : stage);  // An only stage is called like its dungeon.
}

void BattlePauseState::Start() {
    bars = {.goods = false, .frame = true};
    SetActive("TowerDungeon", IsInTower());
    SetActive("Normal", !IsInTower());
    // Used as the path prefix for the buttons, so both groups need a Button_Stop and a Button_Play
    // under the same names.
    const std::string group = IsInTower() ? "TowerDungeon" : "Normal";
    BindTap(group + "/Button_Stop", &BattlePauseState::OnOpenExitPopup);
    // Bound for the tower alone, as the other group has no replay button to find.
    if (IsInTower()) BindTap("TowerDungeon/Button_Replay", &BattlePauseState::OnReplay);
    // The handler is named by a string, so renaming GameUI::BattlePauseResumeButton would break
    // the button without an error from the compiler. The back key calls the same method directly.
    GameUI::SetMethodUIControls(Find<Control>(group + "/Button_Play"), "BattlePauseResumeButton");

    auto* opening = Find<IgnoreTimeAni>("Frame");
    // The frame is animated only when a battle exists and is really paused.
    if (opening && Battle::Instance() && Battle::Instance()->isBattlePause) opening->SetEnabled(true);
}

void BattlePauseState::OnPressBackKey() {
    GameUI::BattlePauseResumeButton();
}

void BattlePauseState::OnOpenExitPopup() {
    // A friendly battle is left without asking; the others warn with the text for their category
    // first.
    if (Battle::Kind().IsFriendly()) return GiveUp();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", GivingUpWarning(), "Common_No", "Common_Exit", GiveUp);
}

void BattlePauseState::OnReplay() {
    BattleInfo& info = BattleInfo::Instance();
    const Stage& stage = Battle::CurrentStage();
    // Leaves before anything is changed, so the paused battle can simply go on. With a cost of 8,
    // an energy of 7 brings the offer and 8 starts the replay.
    if (UserStat::MyStat().Energy() < UserStat::MyStat().tower_info->CostOf(stage, info.CurrentTowerFloor))
        return ReplayNeeds::OfferEnergy();
    // Selects the same stage and floor again, so the party screen opened below prepares the floor
    // being fought now.
    info.SetStageInfoWithFloor(BattleInfo::CurrentStage, info.CurrentTowerFloor);
    // Set after the energy test, because the flag makes the next tower finish reply count for
    // nothing. Raised without a replay, it would swallow a real result.
    info.towerReplay = true;
    if (BattleSpeed::IsRepeating()) GameUI::BattleAutoRepeatButton_On();
    TowerDungeonPartySelectPopupState::OnOpen(BattleInfo::CurrentDungeon->field_name + " " + stage.field_name, true);
}

}  // namespace gh
