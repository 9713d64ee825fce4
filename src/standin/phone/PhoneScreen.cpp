/*
 * Shows the phone's questions and messages in the game's own popups. Ask and Tell both go through
 * Start, which makes a host object for the routine Show. Show waits for a free moment, opens the
 * popup, repeats this until a button is pressed, and then calls back once.
 */
#include "standin/phone/PhoneScreen.h"

#include <memory>
#include <optional>
#include <utility>

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "ui/GameUI.h"
#include "ui/MessagePopupState.h"
#include "ui/MessageTwoButtonPopupState.h"
#include "ui/TitleText.h"

namespace gh::PhoneScreen {
namespace {

class Display : public Component {};

bool AreDialogsFree() {
    return !SceneLoadState::IsLoading() && !Game::IsStackedSubGameState(MessagePopupState::kId) &&
           !Game::IsStackedSubGameState(MessageTwoButtonPopupState::kId);
}

Routine Show(Ref<GameObject> host, std::string text, bool isQuestion, std::function<void(bool)> then) {
    // Shared with the button actions, which may run while the routine is suspended. Empty means no
    // answer yet, which differs from a no.
    const auto choice = std::make_shared<std::optional<bool>>();
    const GameUI::Action yes = [choice] { *choice = true; }, no = [choice] { *choice = false; };
    const std::string title = TitleText::Get("StandInPhone_Title");
    for (;;) {
        co_await Until([choice] { return choice->has_value() || AreDialogsFree(); });
        if (choice->has_value()) break;
        if (isQuestion)
            GameUI::OpenMessageTwoButtonPopup(title, text, TitleText::Get("txt_no"), TitleText::Get("txt_yes"), yes,
                                              no);
        else
            GameUI::OpenMessagePopup(title, text, yes);
        // Lets a frame pass before looking again, so the loop does not reopen the popup at once.
        co_await NextFrame();
    }
    host->Destroy();
    then(**choice);
}

void Start(std::string text, bool isQuestion, std::function<void(bool)> then) {
    GameObject& host = GameObject::Create("PhoneScreen");
    // A scene change would otherwise destroy the host, and with it the routine that owes the
    // answer.
    host.DontDestroyOnLoad();
    host.AddComponent<Display>().StartRoutine(Show(host, std::move(text), isQuestion, std::move(then)));
}

}  // namespace

void Ask(std::string question, std::function<void(bool yes)> then) {
    Start(std::move(question), true, std::move(then));
}

void Tell(std::string text, std::function<void()> then) {
    Start(std::move(text), false, [then = std::move(then)](bool) {
        if (then) then();
    });
}

}  // namespace gh::PhoneScreen
