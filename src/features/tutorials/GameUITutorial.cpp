#include "features/tutorials/GameUITutorial.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFChatUI.h"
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
    if (QFChatUI::IsWindowOpen()) ChattingButton();
    Game::Popup<ExplainPopupState>().SetExplainState(page);
    Game::PushSubGameState(Game::EXPLAIN_POPUP);
}

void GameUI::OpeningAniLock() {
    SetOpeningAniLock(true);
}

void GameUI::OpeningAniUnlock() {
    SetOpeningAniLock(false);
}

}  // namespace gh
