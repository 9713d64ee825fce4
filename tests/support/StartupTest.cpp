#include "support/StartupTest.h"

#include "app/SceneLoadState.h"
#include "app/startup/StartClient.h"
#include "engine/base/Error.h"
#include "engine/text/Format.h"
#include "features/events/AttendanceDB.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

constexpr double kLongestWait = 120;  // More than any limit of the start-up.

}  // namespace

StartupTest::StartupTest() : GameTest(NotStarted()) {
    StartRun();
}

void StartupTest::Restart(const std::function<void()>& meanwhile) {
    EngineTest::Restart();
    meanwhile();
    StartRun();
}

void StartupTest::StartRun() {
    servers.emplace();
    StartClient();
}

void StartupTest::RunTo(std::string_view goal, const std::function<bool()>& isReached) {
    if (!RunUntil(isReached, kLongestWait)) throw Error(Format("{0} does not come; there is\n{1}", goal, ScreenText()));
}

void StartupTest::RunToTitle() {
    RunTo("the title", [] { return Game::GameState == Game::TITLE_STATE && CanTap(kTouch); });
}

void StartupTest::RunToVillage() {
    RunTo("the village", [] { return PlayState::IsPlaying() && !SceneLoadState::IsLoading(); });
    InterruptActionManager::IsFirstLogin = false;  // No package greets the player,
    Game::attendanceDB().Clear();                  // and no board of daily rewards.
}

void StartupTest::TouchAndRunToVillage() {
    Tap(kTouch);
    RunToVillage();
}

std::string StartupTest::RunToDialog() {
    RunTo("a dialog",
          [] { return Game::IsStarted() && Game::CountSubGameStateStack() > 0 && !GameUI::IsLockedInput(); });
    return PopupText("Popup/Text_Notice");
}

std::vector<std::string> StartupTest::TakeSentApis() {
    std::vector<std::string> apis;
    for (auto& request : servers->game.TakeSeen()) apis.push_back(std::move(request.api));
    return apis;
}

}  // namespace gh
