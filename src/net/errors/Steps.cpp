/*
 * Provides the steps that rules are put together from: dialogs, toasts, follow-up requests,
 * closing popups and choosing between steps. Most functions here return a Step or Condition that
 * keeps its arguments and does its work later, when an error reaches it. Dialogs go through
 * TellOnce, which decides whether one opens at all, and then hand the error on to the button's
 * step.
 */
#include "net/errors/Steps.h"

#include "app/startup/TitleState.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/Refusals.h"
#include "net/errors/ErrorPolicy.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh::ServerErrors {
namespace {

void OpenDialog(const std::string& message, const ServerError& error, const Step& button) {
    // The lambda holds references, which is fine because TellOnce calls it before returning; it
    // must not be kept for later.
    TellOnce(error, button, [&](std::function<void()> onButton) {
        NetworkErrorAlertPopupState::OpenPopup(QFNetErrorCode::PopupTitle(error.code), message,
                                               TitleText::Get("txt_confirm"), std::move(onButton));
    });
}

}  // namespace

// --- Telling the player

void TellOnce(ServerError error, const Step& button, const std::function<void(std::function<void()>)>& open) {
    // The error is a copy, marked as told before the button gets it. A further dialog about it
    // from the button's steps is then skipped, unless a screen closes.
    if (!error.isTold) {
        Refusals::Instance().NoteTold(error.api);
        error.isTold = true;
        return open([button, error] { button(error); });
    }
    const int screens = Game::CountSubGameStateStack();
    button(error);
    // With 3 screens before and 2 after, the player lost one and is told why. The step has already
    // run, so this dialog's button does nothing.
    if (Game::CountSubGameStateStack() < screens) open(Nothing);
}

// A code has no words when it is newer than this client, or when it comes before the texts are loaded.
std::string MessageOf(int32_t code) {
    const std::string message = QFNetErrorCode::Get(code);
    return message.empty() ? TitleText::Get("msg_serverError", code) : message;
}

void ErrorDialog(const ServerError& error) {
    ErrorDialogSaying(MessageOf(error.code), error);
}

void ErrorDialogSaying(const std::string& message, const ServerError& error) {
    // The list is looked up when the button is pressed. For a request without one, Apply finds
    // nothing to do.
    OpenDialog(message, error, [](const ServerError& told) { ErrorPolicy::Get().afterDialog.Apply(told); });
}

Step DialogThen(Step button) {
    return [button](const ServerError& error) { OpenDialog(MessageOf(error.code), error, button); };
}

Step DialogThen(std::string_view titleTextKey, Step button) {
    // The text is looked up when the dialog opens, so rules can be built before the texts are
    // loaded.
    return [=](const ServerError& error) { OpenDialog(TitleText::Get(titleTextKey), error, button); };
}

Step Toast(std::string_view key) {
    return [key] { GameUI::ToastPopupMessegeWithTextID(key); };
}

// --- Asking the server

Sending::Sending(Ask ask, Step onSuccess, Step onFailure)
    : ask_(std::move(ask)), onSuccess_(std::move(onSuccess)), onFailure_(std::move(onFailure)) {}

// The follow-up request carries the deed of the refused one, so it counts as part of the same
// action of the player.
void Sending::operator()(const ServerError& error) const {
    const QFNetResultPtr request = ask_(error);
    request->deed = error.deed;
    // The callback copies this object and the error, as both may be gone when the reply comes. It
    // is called for failures as well, and isSucces picks the step.
    request->delSuccessCallback = [*this, error](const QFNetResult& result) {
        (result.isSucces ? onSuccess_ : onFailure_)(error);
    };
}

// --- Screens

void CloseTopPopup() {
    Game::PopSubGameState(false);
}

// --- Choosing

Step If(Condition condition, Step then, Step otherwise) {
    // Everything is copied into the step, and the condition is asked anew each time it runs.
    return [=](const ServerError& error) { (condition() ? then : otherwise)(error); };
}

Step Unless(Condition condition, Step step) {
    // If with its branches swapped: a condition that holds leads to Nothing.
    return If(std::move(condition), Nothing, std::move(step));
}

Condition IsIn(GAME_STATE state) {
    return [state] { return Game::GameState == state; };
}

Condition IsOnTop(SUB_GAME_STATE popup) {
    return [popup] { return Game::TopSubGameState() == popup; };
}

// --- Steps that several features' rules share

void CancelTitleLogin() {
    // Cancels only while such a login is under way and the title is still shown.
    if (TitleState::isAmbrelLogin && Game::GameState == Game::TITLE_STATE) TitleState::CancelAmbrelLogin();
}

void Logout() {
    Game::LogoutSeq(false, false);
}

// Works on a copy, so the caller's error keeps its code. The rules in sessionEnds see
// NETWORK_FAIL, whatever code the error came with.
void LogInAgainAfterLostReply(ServerError error) {
    error.code = NETWORK_FAIL;
    ErrorPolicy::Get().sessionEnds.Apply(error);
}

}  // namespace gh::ServerErrors
