#include "net/NetworkErrorAlertPopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "engine/animation/Animation.h"
#include "features/chat/QFChatUI.h"
#include "features/tutorials/GameUITutorial.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const PopupClass<NetworkErrorAlertPopupState> registered("Popup_NetworkErrorAlert", kFullScreen);

}  // namespace

void NetworkErrorAlertPopupState::OpenPopup(std::string title, std::string contents, std::string confirm,
                                            Action confirmCB, std::string cancel, Action cancelCB) {
    NetworkErrorAlert question{std::move(title),  std::move(contents),  std::move(confirm),
                               std::move(cancel), std::move(confirmCB), std::move(cancelCB)};
    RoutineHandle& opening = Game::Popup<NetworkErrorAlertPopupState>().opening_;
    opening.Stop();
    opening = Game::Instance()->StartRoutine(Open(std::move(question)));
}

void NetworkErrorAlertPopupState::OpenPopupWithTextID(std::string_view title, std::string_view contents,
                                                      std::string_view confirm, Action confirmCB,
                                                      std::string_view cancel, Action cancelCB) {
    OpenPopup(TitleText::Get(title), TitleText::Get(contents), TitleText::Get(confirm), std::move(confirmCB),
              cancel.empty() ? "" : TitleText::Get(cancel), std::move(cancelCB));
}

bool NetworkErrorAlertPopupState::IsOpening() {
    return Game::Popup<NetworkErrorAlertPopupState>().opening_.IsRunning();
}

Routine NetworkErrorAlertPopupState::Open(NetworkErrorAlert question) {
    co_await Until([] { return Game::GameState != Game::SCENELOAD_STATE; });
    for (const SUB_GAME_STATE rival : {kId, Game::SKILL_PREVIEW_POPUP_STATE}) {
        if (!Game::IsStackedSubGameState(rival)) continue;
        Game::PopSubGameState(rival, true);
        co_await NextFrame();
    }
    if (QFChatUI::IsWindowOpen()) {
        QFChatUI::CloseWindow();
        co_await NextFrame();
    }
    Game::Push<NetworkErrorAlertPopupState>(std::move(question));
}

void NetworkErrorAlertPopupState::SetUIText() {
    SetText("Popup/Text_Title", given.title);
    SetText("Popup/Text_Notice", given.contents);
    SetText("Popup/Cancel_Button/Text_NO", given.cancelText);
    SetText("Popup/Confirm_Button/Text_YES", given.confirmText);
    SetText("Popup/OneConfirm_Button/Text_YES", given.confirmText);
    SetActive("Popup/Cancel_Button", bHaveCancle());
    SetActive("Popup/Confirm_Button", bHaveCancle());
    SetActive("Popup/OneConfirm_Button", !bHaveCancle());
}

void NetworkErrorAlertPopupState::Start() {
    bNotifyPopup = true;
    GameUI::UnlockInput();
    GameUI::OpeningAniUnlock();
    if (GameUI::IsTutorialLock()) GameUI::TutorialUnlock();

    BindTap("Popup/Cancel_Button", &NetworkErrorAlertPopupState::OnCancel);
    BindTap("Popup/Confirm_Button", &NetworkErrorAlertPopupState::OnConfirm);
    BindTap("Popup/OneConfirm_Button", &NetworkErrorAlertPopupState::OnConfirm);

    // Game time stands still in a paused battle.
    if (const Battle* battle = Battle::Instance(); battle && battle->isBattlePause) {
        if (auto* animation = Find<Animation>("Popup")) animation->SetIgnoreTimeScale(true);
    }
    SetControlUILayer_CommonGUI();
}

void NetworkErrorAlertPopupState::OnTop() {
    SetControlUILayer_CommonGUI();
}

void NetworkErrorAlertPopupState::OnNoTop() {
    SetControlUILayer_CommonGUI();
}

// A request that is asked for meanwhile locks the input, and waits for this dialog to close.
void NetworkErrorAlertPopupState::InputListener() {
    if (GameUI::IsLockedInput()) GameUI::UnlockInput();
}

// Once the session has expired every request is dropped, and this dialog's button is the only way out.
void NetworkErrorAlertPopupState::OnPressBackKey() {
    if (!QFNetwork::IsSessionLost()) PopupState::OnPressBackKey();
}

void NetworkErrorAlertPopupState::OnTitleBackKeyProcess() {
    bHaveCancle() ? OnCancel() : OnConfirm();
}

}  // namespace gh
