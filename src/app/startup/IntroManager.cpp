#include "app/startup/IntroManager.h"

#include "app/Game.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Log.h"
#include "engine/device/Application.h"
#include "net/QFSecManager.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const TemplateComponent<IntroManager> registered("IntroManager");

// No dialog can be shown this early, and a splash that stays for ever tells the player nothing.
void GiveUp() {
    Log::Error("The game cannot start: its installation is damaged.");
    Application::Quit();
}

void ReadDeviceFiles() {
    QFSecManager::LoadKey();
    UserDataManager::LoadCommon();
}

}  // namespace

void IntroManager::Start() {
    if (!Guarded("the first scene", ReadDeviceFiles)) return GiveUp();
    Log::Info("The first scene shows the splash.");
    StartRoutine(GoOnToTitle());
}

Routine IntroManager::GoOnToTitle() {
    co_await RealSeconds(kSplashSeconds);
    Scenes::Load("SceneCommon", SceneMode::Lasting);
    co_await NextFrame();  // Its components start.
    Game::IsStarted() ? Game::GoToTitle() : GiveUp();
}

}  // namespace gh
