#include "app/startup/PrologueState.h"

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "app/startup/GameinitState.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Button.h"
#include "engine/view/Camera.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

const GameStateClass<PrologueState> registered;

constexpr std::string_view kClip = "Prologue";

Animation& Story() {
    return Game::fieldCam->Object().GetOrAddComponent<Animation>();
}

}  // namespace

void PrologueState::ConfigCameraSetting() {
    CameraConfig::Instance()->ConfigureCam(CameraConfig::VILLAGE_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::VILLAGE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::VILLAGE);
}

void PrologueState::Start() {
    QFSound::StopBGM();
    Story().Play(kClip);
    if (const GameObject* hud = GameObject::FindInScenes("PrologueHUD")) {
        hud->Get<Button>("Skip_Button").OnTap([] { Finish(); });
    }
}

void PrologueState::InputListener() {
    if (!Story().IsPlaying(kClip)) Finish();
}

// The camera stays for the next scenes, and must forget this one.
void PrologueState::End() {
    Story().Stop();
    QFSound::StopSE();
    if (auto* events = Game::fieldCam->GetComponent<AniEvent>()) events->Prologue_Naration_7__OFF();
}

// The fight does not wait for the server's record; when that fails, its notice leads to the title.
void PrologueState::Finish() {
    if (Game::GameState != kId) return;
    if (!TutorialManager::IsTutorialCleared(TutorialType::Prologue)) {
        TutorialManager::SetTutorialClear(TutorialType::Prologue);
    }
    GameinitState::StartPrologueBossFight();
}

}  // namespace gh
