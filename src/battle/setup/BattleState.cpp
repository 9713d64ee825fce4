/*
 * Drives the game while a battle runs, from the moment a built Battle is started until it is
 * destroyed. Start clears the screen of what other screens left behind and only then starts the
 * battle; InputListener and GameLoop pass input and timed notices on to it; End tears it down. The
 * battle is not held here but fetched through Battle::Instance() on each use and tested for null,
 * so the state also gets through a pass without one. Resume repeats the trimming of the resource
 * bar from Start, and a change of window size or orientation lays the HUD out again.
 */
#include "battle/setup/BattleState.h"

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "app/LoadingUI.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleNotices.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "engine/controls/ScreenPlacement.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/guild/GuildDataManager.h"
#include "features/heroes/UnitManager.h"
#include "features/stages/DungeonSet.h"
#include "lobby/GameUIResourceBar.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

const GameStateClass<BattleState> registered;

// For the shops that can open over a battle.
void LeaveEnergyAndBattlePointsInBar() {
    using namespace GameUI;
    SetVisibleInfoUI(false, true, false);
    // The setters share one signature, so a single loop can switch them all off. Energy and battle
    // points come afterwards and are switched on explicitly, whatever the previous screen had set.
    for (const auto setVisible :
         {SetVisibleAutoPlayPUI, SetVisibleFPUI, SetVisibleHonorPointUI, SetVisibleGuildPointUI,
          SetVisiblePowerupStoneUI, SetVisibleTranscendStoneUI, SetVisibleEquipMaxPowerupUI, SetVisiblePetPUI,
          SetVisibleHatchingStoneUI, SetVisibleFarmingPUI, SetVisibleGodEquipFarmingPUI, SetVisibleCostumePointUI,
          SetVisibleAdvancesFarmingP, SetVisibleCardCore, SetVisibleCardInstant, SetVisibleCardRepairKit})
        setVisible(false);
    SetVisibleEnergyUI(true);
    SetVisibleBPUI(true);
}

// A group that is parked out of sight stays there.
void PlaceAgain(ScreenPlacement& placement) {
    // Place() is run with the component enabled, so a disabled one is enabled just for the call.
    // Its localPosition is saved first and put back last: a group parked at x = 5000 is laid out
    // for the new screen size but still ends at x = 5000.
    if (placement.Enabled()) return placement.Place();
    const Vector3 parked = placement.Object().localPosition;
    placement.SetEnabled(true);
    placement.Place();
    placement.SetEnabled(false);
    placement.Object().localPosition = parked;
}

}  // namespace

void BattleState::Start() {
    LeaveEnergyAndBattlePointsInBar();
    GameUI::HideToastPopup();
    Game::SetIntervalGameLoopTime(Game::gameIntervalDefaultValue);
    QFSound::StopBGM();
    LoadingUI::HideLoading();
    // A battle can be entered with no current stage, and then there is nothing to save.
    if (BattleInfo::CurrentStage) DungeonSet::SaveEnteredStage(*BattleInfo::CurrentStage);
    GameUI::ChattingButtonTransformZ();
    if (Battle* battle = Battle::Instance()) battle->BattleStart();
    GuildDataManager::ClearBattleCheck();
}

void BattleState::InputListener() {
    if (Battle* battle = Battle::Instance()) battle->TIM();
}

void BattleState::GameLoop() {
    if (Battle* battle = Battle::Instance()) {
        battle->notices.BoosterUpdateTimer();
        battle->notices.UpdateSecretDungeonOpenNotice();
    }
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->Reconnect();
    if (QFChatUI::IsWindowOpen()) GameUI::UpdateCurrentTime();
}

void BattleState::End() {
    Battle::Destory();
    UnitManager::ClearSummonUnit();  // A win or a loss has done so, but not a battle that was given up.
    if (GameUI::IsActiveToastPopup()) GameUI::HideToastPopup();
}

// The hero hall brings the goods bar with it, and only the village would take it back.
void BattleState::Resume() {
    LeaveEnergyAndBattlePointsInBar();
}

// The result leaves the upper edge.
float BattleState::NoticeRoom() const {
    // A running battle without a result panel reserves 122 for notices. Once the panel has a root
    // object, or when there is no battle, the answer is 0.
    const Battle* battle = Battle::Instance();
    return battle && !battle->result.panel.RootObj() ? 122 : 0;
}

void BattleState::ConfigCameraSetting() {
    CameraConfig::Instance()->ConfigureCam(CameraConfig::BATTLE_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::BATTLE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::BATTLE);
}

void BattleState::RefreshLayout() {
    // The common UI, the modeless popups and the battle's own scene root are walked separately,
    // and a root that does not exist is skipped. Inactive children are included so that a hidden
    // group is already in the right place when it is shown later.
    for (const GameObject* root :
         {GameUI::uiCommonUI().get(), GameUI::uiModelessPopupUIs().get(), GameObject::FindInScenes("Battle")}) {
        if (root) root->ForEachInChildren<ScreenPlacement>(PlaceAgain, Inactive::Included);
    }
}

}  // namespace gh
