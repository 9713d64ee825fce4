#include "lobby/PlayState.h"

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "app/LoadingUI.h"
#include "core/RefreshInstanceManager.h"
#include "data/GameDBManager.h"
#include "engine/base/Pending.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScreenPlacement.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const GameStateClass<PlayState> registered;

}  // namespace

void PlayState::ConfigCameraSetting() {
    CameraConfig::Instance()->ConfigureCam(CameraConfig::VILLAGE_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::VILLAGE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::VILLAGE);
}

void PlayState::Start() {
    m_state = GS_State::LOADING;
    Game::SetTimeScale(1);
    QFSound::PlayBGM("3.MASTER_GLIMMERHOLD_Menu");
    const Ref<GameObject> hud = GameObject::FindInScenes("VillageHUD");
    GameUI::SetMethodUIControls(hud->Find<Button>("MainHUD/Option_Button"), "OptionButton");
    ScreenPlacement::PlaceAll();
}

Routine PlayState::Loader() {
    Pending("PlayState::Loader");
    LoadingUI::SetProgrss(1);
    m_state = GS_State::PLAYING;
    co_return;
}

void PlayState::GameLoop() {
    RefreshInstanceManager::UpdateManager();
    GameDBManager::UpdateManager();
    Pending("PlayState::GameLoop");
}

void PlayState::OnWindowSizeChanged(int, int) {
    ScreenPlacement::PlaceAll();
}

}  // namespace gh
