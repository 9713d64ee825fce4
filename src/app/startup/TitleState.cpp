#include "app/startup/TitleState.h"

#include <string>
#include <utility>

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "app/startup/QFReqLogin.h"
#include "app/startup/QFReqVaneGuestExistCheck.h"
#include "app/startup/ServerTimeZones.h"
#include "app/startup/StartupDialogs.h"
#include "app/startup/TitleScreen.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/StoredPreferences.h"
#include "engine/text/Parse.h"
#include "features/chat/QFMessenger.h"
#include "net/BackwardCompatibility.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/DeviceInfo.h"
#include "platform/LoginKeys.h"
#include "platform/ModuleBuilder.h"
#include "platform/ModuleSupport.h"
#include "platform/PushManager.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const GameStateClass<TitleState> registered;
const ResetAtRunEnd resetTitleState(TitleState::isAmbrelLogin);

constexpr float kNoticeSeconds = 5;

void ApplySleepSetting() {
    constexpr auto kSetting = UserCommonData::GAME_SETTING::NOT_SLEEP_DEVICE;
    UserCommonData& device = UserDataManager::CommonData();
    device.SetGameSetting(kSetting, device.GetGameSetting(kSetting), false);
}

void StopCountryCheck() {
    std::exchange(QFNetwork::Instance().checkSecurityRoutine, nullptr).Stop();
}

// The guest chose a member account to join, and the game ended before the two were bound.
bool IsPromotionUnfinished() {
    return PlayerInfo::guest_uid != 0 && PlayerInfo::candidate_uid != 0 &&
           StoredPreferences::HasKey(LoginKeys::kPromotionState);
}

void AskWhetherGuestExists() {
    QFNetwork::RequestPacket<QFReqVaneGuestExistCheck>(PlayerInfo::guest_uid);
}

bool RestoreLastSession() {
    const auto uid = TryParseNumber<int64_t>(StoredPreferences::GetString(LoginKeys::kLastUid));
    const auto vid = TryParseNumber<int64_t>(StoredPreferences::GetString(LoginKeys::kLastVid));
    std::string sessionKey = StoredPreferences::GetString(LoginKeys::kLastSessionKey);
    if (!uid || !vid || sessionKey.empty()) return false;
    PlayerInfo::socialInfo.uid = *uid;
    DeviceInfo::sessionkey = std::move(sessionKey);
    DeviceInfo::vid = *vid;
    return true;
}

// Nothing but the id on the device leads back to a guest's account, so all that was played without it would be lost.
bool WouldLoseGuest() {
    return PlayerInfo::isGuestPlay && StoredPreferences::HasKey(LoginKeys::kGuestUid) &&
           !StoredPreferences::IsKept(LoginKeys::kGuestUid);
}

void TellLoginFailed(std::string_view reasonKey = "txt_login_failed") {
    TitleState::CancelAmbrelLogin();
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", reasonKey, "txt_confirm");
}

}  // namespace

// --- The state

TitleState& TitleState::Self() {
    return Game::State<TitleState>();
}

void TitleState::ConfigCameraSetting() {
    CameraConfig::Instance()->ConfigureCam(CameraConfig::UI_CONFIG);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::NONE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::NONE);
}

void TitleState::Start() {
    isAmbrelLogin = false;
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->DisconnectMessenger();
    ApplySleepSetting();
    TellPhoneTheTimeZones();
    QFServerManager::SetCountryCheckServer();
    if (Game::backwardCompatibility().IsMustUpdateLatestApp()) return StartupDialogs::ShowForcedUpdate();

    phase_ = Phase::Connecting;
    TitleScreen::ShowStatus("TitleState_Connecting");
    ModuleBuilder::instance()->buildModule(ModuleBuilder::GAMECENTER, true);
    TitleScreen::Instance()->StartRoutine(SetUpNetwork());
}

void TitleState::End() {
    phase_ = Phase::Away;
    StopCountryCheck();
    if (const Ref<TitleScreen> screen = TitleScreen::Instance()) screen->StopAllRoutines();
}

void TitleState::OnWindowSizeChanged(int, int) {
    ScreenPlacement::PlaceAll();
}

// --- Before the touch

Routine TitleState::SetUpNetwork() {
    Log::Info("Asking the game server for the player's country.");
    QFNetwork& network = QFNetwork::Instance();
    StopCountryCheck();
    const RoutineHandle check = network.checkSecurityRoutine = network.StartRoutine(network.CheckSecurityCoroutine());
    co_await Until([&] { return !check.IsRunning() && !Game::IsStackedSubGameState(Game::SERVER_SELECT_POPUP_STATE); });
    Log::Info("The server is " + QFServerManager::ServerName() + ".");

    if (ModuleBuilder::instance()->hasModule(ModuleBuilder::VANE)) {
        NetInitHelper::NetInitRSCStart();
    } else {
        co_await StartAccountPlatform();
    }
}

// Its answer begins the data checks. A platform that fails to start does not always say so.
Routine TitleState::StartAccountPlatform() {
    Log::Info("Starting the account platform.");
    Guarded("the account platform", [] { ModuleBuilder::instance()->buildModule(ModuleBuilder::VANE, true); });
    while (true) {
        co_await WaitWhile(Phase::Connecting, kPlatformPatience);
        if (Self().phase_ != Phase::Connecting) co_return;
        VaneManager::OfferToStartAgain();
    }
}

Routine TitleState::WaitWhile(Phase phase, float patience) {
    while (Self().phase_ == phase && patience > 0) {
        co_await NextFrame();
        if (StartupDialogs::IsQuiet()) patience -= Time::UnscaledDeltaTime();
    }
}

bool TitleState::BeginDataChecks() {
    if (Self().phase_ != Phase::Connecting) return false;
    Self().phase_ = Phase::CheckingData;
    return true;
}

void TitleState::OnDataReady() {
    Self().phase_ = Phase::WaitingForTouch;
    TitleScreen::ShowLoginButtons();
    if (Http::CanBeOverheard(QFServerManager::ServerAddress())) {
        Log::Warning("Others can read the login on its way to " + QFServerManager::ServerAddress() + ".");
        GameUI::ToastPopupMessege(TitleText::Get("txt_login_open"), kNoticeSeconds);
    }
    // The touch would begin a new guest's game, which the player must not take for the old one.
    if (StoredPreferences::TakeLoss()) GameUI::ToastPopupMessege(TitleText::Get("txt_login_lost"), kNoticeSeconds);
    // Only once: an automatic login that fails returns to the title.
    if (std::exchange(Game::IsAutoLogin, false)) return GameLoginStart();
    Log::Info("The title waits for a touch.");
}

bool TitleState::IsDataReady() {
    return Self().phase_ == Phase::WaitingForTouch || Self().phase_ == Phase::LoggingIn;
}

// --- The login

void TitleState::GameLoginStart() {
    if (!BeginLogin()) return;
    if (!PlayerInfo::isGuestPlay) return VaneManager::Auth();
    if (QFServerManager::IsChinaUser()) return AskWhetherGuestExists();
    if (PlayerInfo::guest_uid == 0) return VaneManager::GuestCreate();
    if (IsPromotionUnfinished()) return VaneManager::GuestBind();
    VaneManager::GuestAuth();
}

void TitleState::OnAmbrelLogin() {
    if (!BeginLogin()) return;
    if (!PlayerInfo::isGuestPlay) return VaneManager::Auth();
    if (IsPromotionUnfinished()) return VaneManager::GuestBind();
    isAmbrelLogin = true;
    if (PlayerInfo::guest_uid == 0 && !QFServerManager::IsChinaUser()) return VaneManager::GuestCreate();
    AskWhetherGuestExists();
}

// Answers whether the platform is to be asked now.
bool TitleState::BeginLogin() {
    if (Self().phase_ != Phase::WaitingForTouch) return false;
    Log::Info("Logging in.");
    isAmbrelLogin = false;
    ShowLoginDisplay();
    return !VaneManager::IsEmergencyMode || LoginDespiteEmergency();
}

// While the platform is down, the last session stands in for it. Answers whether it is to be asked all the same.
bool TitleState::LoginDespiteEmergency() {
    if (RestoreLastSession()) {
        UserLogin();
    } else if (VaneManager::IsEmergencyLoginTry) {
        VaneManager::IsEmergencyMode = false;
    } else {
        NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "msg_cannotConnect3", "txt_confirm",
                                                         [] { Game::LogoutSeq(false, false); });
    }
    return !VaneManager::IsEmergencyMode;
}

void TitleState::ShowLoginDisplay() {
    if (!IsDataReady()) return;
    TitleState& title = Self();
    title.phase_ = Phase::LoggingIn;
    TitleScreen::ShowStatus("TitleState_LoggingIn");
    title.loginWatch_.Stop();
    title.loginWatch_ = TitleScreen::Instance()->StartRoutine(WatchLogin());
}

// The title is not told of every failure of the platform.
Routine TitleState::WatchLogin() {
    co_await WaitWhile(Phase::LoggingIn, kLoginPatience);
    if (Self().phase_ == Phase::LoggingIn) TellLoginFailed();
}

void TitleState::UserLogin() {
    if (!IsDataReady() || QFNetwork::IsExistPacketQueue<QFReqLogin>()) return;
    if (WouldLoseGuest()) return TellLoginFailed("txt_guest_not_saved");
    ShowLoginDisplay();
    PushManager::SetUid(ModuleSupport::UserId());
    QFNetwork::RequestPacket<QFReqLogin>()->delSuccessCallback = [](const QFNetResult& login) {
        if (!login.isSucces && Self().phase_ == Phase::LoggingIn) CancelAmbrelLogin();  // The error policy tells why.
    };
}

void TitleState::CancelAmbrelLogin() {
    isAmbrelLogin = false;
    if (!IsDataReady()) return;
    Self().phase_ = Phase::WaitingForTouch;
    TitleScreen::ShowLoginButtons();
}

}  // namespace gh
