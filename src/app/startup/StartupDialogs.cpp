/*
 * Builds the start-up's dialogs on NetworkErrorAlertPopupState: two questions that share one
 * routine, and a notice of a forced update. A question opens only in a quiet moment and its
 * routine ends when quiet returns, so a caller can await it and then simply go on.
 */
#include "app/startup/StartupDialogs.h"

#include <string_view>
#include <utility>

#include "app/Game.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "ui/TitleText.h"

namespace gh::StartupDialogs {
namespace {

// The keys are views that are still used after the first wait, so they must outlive the routine,
// as the literals passed below do. The text is taken by value for the same reason.
Routine GoOnOrQuit(std::string_view titleKey, std::string text, std::string_view goOnKey) {
    co_await Until(IsQuiet);
    NetworkErrorAlertPopupState::OpenPopup(TitleText::Get(titleKey), std::move(text), TitleText::Get(goOnKey), {},
                                           TitleText::Get("txt_quit"), Application::Quit);
    // The go-on button has no action of its own: quiet after the popup has closed is the answer.
    // The quit request is checked too, or the caller could go on while the game is shutting down.
    co_await Until([] { return IsQuiet() && !Application::IsQuitRequested(); });
}

void LeaveForStore() {
    // Without a page nothing is opened, but the game still ends.
    if (const std::string& page = QFNetwork::Instance().latest_version_url; !page.empty()) Application::OpenURL(page);
    Application::Quit();
}

}  // namespace

bool IsQuiet() {
    return Game::CountSubGameStateStack() == 0 && !NetworkErrorAlertPopupState::IsOpening() &&
           QFNetwork::PacketQueue.empty() && !QFNetwork::FailedPacket;
}

Routine OfferRetry(std::string trouble) {
    return GoOnOrQuit("txt_error", std::move(trouble), "txt_retry");
}

Routine AskToDownload(std::string question) {
    return GoOnOrQuit("txt_notice", std::move(question), "txt_download");
}

void ShowForcedUpdate() {
    Log::Info("The server wants a newer version of the game.");
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_notice", "txt_force_update", "txt_confirm", LeaveForStore);
}

}  // namespace gh::StartupDialogs
