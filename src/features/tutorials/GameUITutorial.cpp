#include "features/tutorials/GameUITutorial.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/base/PerRun.h"
#include "engine/controls/Control.h"
#include "features/chat/QFChatUI.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "lobby/PlayState.h"
#include "ui/GameUI.h"

namespace gh {

bool GameUI::bOpeningAniLock;

namespace {

const ResetAtRunEnd resetOpeningAniLock(GameUI::bOpeningAniLock);
const AtLogout registered(GameUI::TutorialUnlock);

void SetOpeningAniLock(bool locked) {
    const GameObject* hud = PlayState::uiVillageHUD_obj();
    if (!hud) return;
    hud->Get("AniBlock").SetActive(locked);
    GameUI::bOpeningAniLock = locked;
}

}  // namespace

bool GameUI::IsTutorialLock() {
    return uiCommonUI()->Get("TutorialBlock").ActiveSelf();
}

void GameUI::TutorialLock() {
    uiCommonUI()->Get("TutorialBlock").SetActive(true);
}

void GameUI::TutorialUnlock() {
    uiCommonUI()->Get("TutorialBlock").SetActive(false);
}

void GameUI::OpenExplainPopup(EXPLAIN_STATE page) {
    if (Game::GameState != Game::PLAY_STATE && Game::GameState != Game::BATTLE_STATE) return;
    QFChatUI::CloseWindow();
    Game::Popup<ExplainPopupState>().SetExplainState(page);
    Game::PushSubGameState(Game::EXPLAIN_POPUP);
}

// --- The way past the first lessons

namespace {

constexpr std::string_view kSkipButton = "Skip/TutorialSkipButton/Button";
constexpr int32_t kFirstSkippableStep = 9;  // Of the anniversary's lesson, whose gift should not be missed.

bool MaySkip() {
    using enum TutorialType;
    const AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess();
    if (!lesson || !lesson->CanBeSkipped()) return false;
    if (!TutorialManager::IsAhead(PartyManagement) || TutorialManager::IsAhead(AfterMaxLevelBattle)) return false;
    return lesson->TutorialType() != OneYearEvent || lesson->Step >= kFirstSkippableStep;
}

void OnSkipTutorial(const POINTER_INFO& pointer) {
    if (Game::IsStackedSubGameState(Game::NETWORK_ERROR_ALERT_POPUP_STATE)) return;
    if (pointer.target) pointer.target->SetControlIsEnabled(false);
    if (AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess()) lesson->OnClickedSkipButton();
}

}  // namespace

void GameUI::ShowTutorialSkipButton(bool show) {
    GameObject* hud = PlayState::uiVillageHUD_obj();
    GameObject* holder = hud ? hud->FindOptional("Skip") : nullptr;
    if (holder && !show) return holder->DestroyImmediate();
    if (!hud || holder || !show || !MaySkip()) return;

    GameObject& skip = Util::CreateObjectFromPrefab("Prefabs/TutorialSkipButton");
    skip.SetParentKeepLocal(&GameObject::Create("Skip", hud));
    skip.localPosition = {-100, -45, -7000};
    Util::SetLayer_ChildrenObjects(skip, uiCommonUI()->layer);
    hud->Get<Control>(kSkipButton).OnTap(OnSkipTutorial);
}

void GameUI::OpeningAniLock() {
    SetOpeningAniLock(true);
}

void GameUI::OpeningAniUnlock() {
    SetOpeningAniLock(false);
}

}  // namespace gh
