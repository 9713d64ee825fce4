#include "app/Game.h"

#include <utility>

#include "app/AtLogout.h"
#include "app/CameraConfig.h"
#include "app/ForbiddenWords.h"
#include "app/FrameTimeAverage.h"
#include "app/GameTicker.h"
#include "app/LogoutSequence.h"
#include "battle/loop/BattleControl.h"
#include "battle/presentation/UnitActor.h"
#include "core/GHLayerMaskDef.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/controls/UIManager.h"
#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneSingleton.h"
#include "engine/view/Camera.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/Emoticon.h"
#include "features/stages/DungeonDB.h"
#include "lobby/InterruptActionManager.h"
#include "net/BackwardCompatibility.h"
#include "net/QFNetwork.h"
#include "platform/ActiveUserManager.h"
#include "platform/DeviceInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"
#include "ui/LocalizedText.h"
#include "ui/PopupState.h"
#include "ui/QFSound.h"
#include "ui/TitleText.h"
#include "ui/widgets/IgnoreTimeAni.h"

namespace gh {

GAME_STATE Game::GameState = GAME_STATE_MAX, Game::PrevGameState = GAME_STATE_MAX;
float Game::IntervalGameLoopTime = gameIntervalDefaultValue, Game::avgFrameTime = FrameTimeAverage::kFirstMean;
Game::LOGOUT_SEQ Game::Logout_Seq = LOGOUT_SEQ_NULL;
bool Game::IsAutoLogin, Game::isFirstLoading = true, Game::isFirstStarting = true, Game::isInReview;
bool Game::isFirstNormalDungeonCleared, Game::isFirstClosePostBox;
bool Game::isFirstReachLevel10, Game::isFirstReachLevel3_20, Game::isFirstReachLevel20_40, Game::isFirstReachLevel40_80;
std::shared_ptr<GhRSC> Game::ghRSC;
int32_t Game::RSCVersion;
std::vector<std::shared_ptr<QFElementSO>> Game::newTicketList;
std::vector<int32_t> Game::newFragementList;
bool Game::newCoreEquipCreate;
float Game::battle_scroll_speed = 160;
int Game::modelessLayer, Game::modelessUILayer, Game::commonGuiLayer, Game::battleUILayer, Game::battleMapLayer;
Ref<Camera> Game::guiCam, Game::fieldCam, Game::directionCam;
bool Game::DebugBattleLogOn;

namespace {

const TemplateComponent<Game> registered("Game");

bool started = false, debugLogOn = false;

const ResetAtRunEnd resetGame(started, debugLogOn, Game::GameState, Game::PrevGameState, Game::IntervalGameLoopTime,
                              Game::avgFrameTime, Game::Logout_Seq, Game::IsAutoLogin, Game::isFirstLoading,
                              Game::isFirstStarting, Game::isInReview, Game::isFirstNormalDungeonCleared,
                              Game::isFirstClosePostBox, Game::isFirstReachLevel10, Game::isFirstReachLevel3_20,
                              Game::isFirstReachLevel20_40, Game::isFirstReachLevel40_80, Game::ghRSC, Game::RSCVersion,
                              Game::battle_scroll_speed, Game::modelessLayer, Game::modelessUILayer,
                              Game::commonGuiLayer, Game::battleUILayer, Game::battleMapLayer, Game::guiCam,
                              Game::fieldCam, Game::directionCam, Game::DebugBattleLogOn);
const AtLogout forgetNews(Game::newTicketList, Game::newFragementList, Game::newCoreEquipCreate);

// The screen on which the touch began. Another that has come up meanwhile does not hear of its end.
struct TouchedScreen {
    const GameStateObject* screen = nullptr;
};

void LookUpLayers() {
    Game::modelessLayer = NameToLayer(GHLayerMaskDef::Popup::MODELESS);
    Game::modelessUILayer = NameToLayer(GHLayerMaskDef::Popup::MODELESS_UI);
    Game::commonGuiLayer = NameToLayer(GHLayerMaskDef::UI::COMMON_GUI);
    Game::battleUILayer = NameToLayer(GHLayerMaskDef::Battle::BATTLE_HUD);
    Game::battleMapLayer = NameToLayer(GHLayerMaskDef::Battle::BATTLE_WORLD);
}

void SetUpCameras() {
    CameraConfig& rig = *CameraConfig::Instance();
    Game::guiCam = rig.GUICam();
    Game::fieldCam = rig.FieldCam();
    Game::directionCam = rig.DirectionCam();
    rig.ConfigureCam(CameraConfig::UI_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::NONE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::NONE);
}

void LoadTexts() {
    const std::string language = LanguageCode::GetNewLanguageCode(UserDataManager::CommonData().currentLanguage());
    TitleText::Init(language);
    LocalizedText::Init(language);
}

void SetCommonUIActive(std::initializer_list<std::string_view> children, bool active) {
    for (const std::string_view name : children) {
        if (GameObject* child = GameUI::uiCommonUI()->Find(name)) child->SetActive(active);
    }
}

Routine OneAfterAnother(std::vector<Routine> routines) {
    for (Routine& routine : routines) co_await std::move(routine);
}

}  // namespace

// --- The component

Ref<Game> Game::Instance() {
    return SceneSingleton<Game>();
}

bool Game::IsStarted() {
    return started;
}

void Game::Start() {
    GameStart();
}

void Game::GameStart() {
    Application::SetTargetFrameRate(60);
    Random::SeedFromClock();
    LookUpLayers();
    SetUpCameras();
    backwardCompatibility().Init();
    InterruptActionManager::Init();
    DungeonDB::Instance().dungeonSet.Init();
    LoadTexts();
    DeviceInfo::prevSize = {Screen::Width(), Screen::Height()};
    DeviceInfo::prevOrientation = Screen::Orientation();
    SetDebugLogOn(false);
    DebugBattleLogOn = false;
    if (const BattleControl* control = BattleControl::Instance(); control && control->screen_clear) {
        SetCommonUIActive({"Version", "Debug", "UserInfo", "LoadTimeCheck"}, false);
    }
    started = true;
}

void Game::Update() {
    GameTicker::Instance().Advance(Time::DeltaTime());
    if (!ActiveUserManager::ActiveUserInitialized) return;  // Until the player has been asked for consent.

    FrameTimeAverage& frameTimes = PerRun<FrameTimeAverage>();
    frameTimes.Add(Time::UnscaledDeltaTime());
    avgFrameTime = frameTimes.Mean() * Time::TimeScale();

    GameStateObject* front = SubGameStateOBJECT();
    if (!front) front = CurrentGSO();
    if (!front) return;
    const GameStateObject*& touched = PerRun<TouchedScreen>().screen;
    if (Input::PrimaryWentDown()) touched = front;
    if (Input::PrimaryWentUp() && touched != front) Input::SwallowLift();
    front->InputListener();
}

void Game::OnApplicationPause(bool paused) {
    if (paused) {
        QFSound::SuspendBGM();
    } else if (GameState == PLAY_STATE || GameState == BATTLE_STATE) {
        QFSound::ResumeBGM();
        QFNetwork::RequestPacketByUnLock<QFReqGoodsState>();
    }
}

// --- Time

void Game::SetTimeScale(float scale) {
    Time::SetTimeScale(scale);
    IgnoreTimeAni::SetAniSpeedOfAll();
    SetIntervalGameLoopTime(scale * gameIntervalDefaultValue);
    GameTicker::Instance().Restart();
}

void Game::SetIntervalGameLoopTime(float seconds) {
    IntervalGameLoopTime = seconds;
}

void Game::SuspendAvgFrame() {
    PerRun<FrameTimeAverage>().Suspend();
}

void Game::ResumeAvgFrame() {
    PerRun<FrameTimeAverage>().Resume();
    avgFrameTime = PerRun<FrameTimeAverage>().Mean() * Time::TimeScale();
}

RoutineHandle Game::ContinuousCoroutine(std::vector<Routine> routines) {
    return Instance()->StartRoutine(OneAfterAnother(std::move(routines)));
}

// --- Input

void Game::Suspend() {
    GameUI::LockInput();
}

void Game::Resume() {
    GameUI::UnlockInput();
}

bool Game::DidAnyHitUI() {
    return UIManager::Instance().DidAnyHitUI();
}

// --- The session

void Game::LogoutSeq(bool autoLogin, bool platformLogout) {
    LogoutSequence::Begin(autoLogin, platformLogout);
}

void Game::ResetFirstRunFlags() {
    isFirstLoading = isFirstStarting = InterruptActionManager::IsFirstLogin = true;
    isFirstNormalDungeonCleared = isFirstClosePostBox = isInReview = AchievementManager::IsUpdateState = false;
    isFirstReachLevel10 = isFirstReachLevel3_20 = isFirstReachLevel20_40 = isFirstReachLevel40_80 = false;
}

// --- Static data

GhRSC& Game::RSC() {
    if (!ghRSC) throw NullReferenceError("the static data is not loaded");
    return *ghRSC;
}

const Dungeon* Game::GetDungeonRSC(int32_t dungeonId) {
    return ghRSC && ghRSC->dungeon ? ghRSC->dungeon->dic.Find(dungeonId) : nullptr;
}

// --- Forbidden words

bool Game::hasNickProhibitedWord(std::string_view text) {
    return ForbiddenWords::InNicknames().OccurIn(text);
}

bool Game::IsFilteredStringWidthChatProhibitWord(std::string_view text) {
    return ForbiddenWords::InChat().OccurIn(text);
}

std::string Game::GetFilteredStringWithChatProhibitedWord(std::string_view text) {
    return ForbiddenWords::InChat().Mask(text);
}

std::string Game::GetFilteredStringWithoutEmoticon(std::string_view text) {
    return ForbiddenWords::InChat().MaskOutside(text, Emoticon::emoticonPattern);
}

// --- Drawing

void Game::ClearUnitActor(UnitActor* actor, bool freeAssets) {
    if (!actor) return;
    actor->StopAnimation();
    if (freeAssets) actor->DestoryAsset();
    if (auto* sound = actor->GetComponent<AudioSource>()) sound->DestroyComponentImmediate();
    actor->Object().Destroy();
}

// --- For developers

bool Game::DebugLogOn() {
    return debugLogOn;
}

void Game::SetDebugLogOn(bool on) {
    debugLogOn = on;
    SetCommonUIActive({"Debug", "Version", "UserInfo"}, on);
}

}  // namespace gh
