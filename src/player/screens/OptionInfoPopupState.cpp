/*
 * Builds the options screen and answers its buttons. Start first fills in the profile, server,
 * language and game center parts and binds their buttons, then sets the sound switches from the
 * stored settings. Buttons that need nothing from the screen call free functions, the others call
 * methods. Most values are read from the managers when the screen starts, so what changes later is
 * shown by the small update methods at the end. The server, language and game setting lists report
 * back to methods that are defined apart from these.
 */
#include "player/screens/OptionInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "app/startup/TitleState.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "features/guild/GuildDataManager.h"
#include "lobby/GameUIVillage.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/ActiveUserManager.h"
#include "platform/GameCenterManager.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/VaneManager.h"
#include "platform/plugins/VlmActiveUserPlugin.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqInitializeUser.h"
#include "player/requests/QFReqPushSetting.h"
#include "player/screens/OptionAccountResetPopupState.h"
#include "player/screens/OptionPushSettingPopupState.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using SOUND_TYPE = UserCommonData::SOUND_TYPE;

const PopupClass<OptionInfoPopupState> registered("Popup_Option");

constexpr std::string_view kGameCenter = "07_GameCenter/BT_GooglePlay";

std::string Top(std::string_view path) {
    return std::string("Popup_Option/01_OptionInfo_Top/").append(path);
}

std::string Bottom(std::string_view path) {
    return std::string("Popup_Option/02_OptionInfo_Bottom/").append(path);
}

constexpr Color kOpenServer{0.847f, 0.815f, 0.733f}, kFixedServer{0.513f, 0.482f, 0.447f};

// All four conditions must hold, among them at least two servers, since a list of one leaves
// nothing to choose.
bool CanChangeServer() {
    return !QFServerManager::IsInReview() && !QFServerManager::IsChinaUser() &&
           QFServerManager::supportServerList.size() >= 2 && QFServerManager::IsLimitOpenDate();
}

std::string VersionText() {
    // App version 1.2.3 with data version 45 reads "Ver.1.2.3(45)", or "v.1.2.3(45)" on the China
    // server.
    return Format("{0}{1}({2})", QFServerManager::IsChinaServer() ? "v." : "Ver.",
                  NativeBridgeInterface::getInstance().getAppVersion(), Game::RSCVersion);
}

// --- What the buttons do

void OnSoundChange(SOUND_TYPE type, Control& toggle) {
    // The click is requested before the setting changes, so it still falls under the old one when
    // the player turns the effects off.
    QFSound::PlaySE("UI_Button_Click");
    UserCommonData& device = UserDataManager::CommonData();
    const bool on = toggle.As<Toggle>().IsOn();
    // An unchanged value is not written, which spares a save.
    if (device.GetSoundSetting(type) != on) device.SetSoundSetting(type, on, /*isSave=*/true);
}

// The table below holds plain function pointers that take just the control, so each sound type
// needs a function of its own to add the type.
void OnBGMChange(Control& toggle) {
    OnSoundChange(SOUND_TYPE::BGM, toggle);
}

void OnSEChange(Control& toggle) {
    OnSoundChange(SOUND_TYPE::SE, toggle);
}

// Ties a sound type to its toggle and handler. LoadState walks the table, so another sound switch
// needs just a row here and its handler.
constexpr struct SoundSwitch {
    SOUND_TYPE type;
    std::string_view toggle;
    void (*onChange)(Control&);
} kSoundSwitches[] = {
    {SOUND_TYPE::BGM, "06_SoundSetting/Toggle_BGM", OnBGMChange},
    {SOUND_TYPE::SE, "06_SoundSetting/Toggle_EFFECT", OnSEChange},
};

void TellPlatformIsDown() {
    GameUI::ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
}

void OnAmbrelPhoto() {
    // The emergency check comes first, so during an outage a guest too hears that the platform is
    // down, not that an account is needed.
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    if (PlayerInfo::isGuestPlay) return GameUI::OpenVanePRZAlertPopup();
    VaneManager::ChangeProfilePicture();
}

void OnAmbrel() {
    GameUI::VaneButton();
}

void OnFacebook() {
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    // Guests are turned away with a toast, as linking asks for a platform account first.
    if (PlayerInfo::isGuestPlay) return GameUI::ToastPopupMessegeWithTextID("Common_VaneFirst");
    VaneManager::FacebookLogin();
}

void OnCS() {
    // Unlike the photo and Facebook buttons, this one is open to guests.
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    VaneManager::OneOnOneInquiry();
}

void OnTerms() {
    const auto showTerms = [] { ActiveUserManager::activeUser().showUserAgreeTerms(); };
    // With a network the terms open at once. Without one the player gets an error popup first, and
    // the same action is handed to it as its callback.
    if (QFNetwork::NetworkState() != NETWORK_STATE::NOTREACHABLE) return showTerms();
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "txt_module_network_unreachable", "txt_confirm",
                                                     showTerms);
}

void OnOpenPushPopup() {
    // The request is handed over as a callback, so opening the popup sends nothing by itself.
    OptionPushSettingPopupState::OpOpen([] { QFNetwork::RequestPacket<QFReqPushSetting>(); });
}

void OnOpenResetPopup() {
    // Any state but NONE blocks the reset, so a player with a guild tie is stopped before the
    // number popup appears.
    if (GuildDataManager::myGuildInfo().userInfo.JoinState() != GuildState::GUILD_JOIN_STATE::NONE)
        return GameUI::ToastPopupMessegeWithTextID("Common_NotResetUserJoinGuild");
    OptionAccountResetPopupState::OpOpen([] { QFNetwork::RequestPacket<QFReqInitializeUser>(); });
}

}  // namespace

void OptionInfoPopupState::OnGameCenter() {
    // Signing in leaves the label alone here; UpdateGameCenterText is public so that the outcome
    // can be shown when it is known. Signing out changes the label at once.
    if (!GameCenterManager::IsAuth()) return GameCenterManager::GameCenterLogin();
    GameCenterManager::GameCenterLogOut();
    UpdateGameCenterText(false);
}

// A guest who logged out could never come back to the account.
void OptionInfoPopupState::OnLogout() {
    if (PlayerInfo::isGuestPlay) return GameUI::ToastPopupMessegeWithTextID("OptionInfoPopupState_GuestCannotLogOut");
    // The screen closes and the music stops before the logout begins. Unlike a change of server or
    // language, this also logs out of the platform.
    OnClose();
    QFSound::StopBGM();
    TitleState::isAmbrelLogin = false;
    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/true);
}

// --- Building the screen

void OptionInfoPopupState::Start() {
    // Init has to bind the buttons and LoadState sets the toggles, both before the player can
    // touch them.
    Init();
    LoadState();
}

// A lost session closes the lists without asking them, also one that previews a language.
void OptionInfoPopupState::End() {
    EndLanguagePreview();
}

void OptionInfoPopupState::Init() {
    BindClick("Popup_Option/00Button_Close", &OptionInfoPopupState::OnClose);
    InitProfile();
    SetText("Popup_Option/Version_Info", VersionText());
    SetActive("Popup_Option/Compatibility_Info", false);
    InitServer();
    // The key is built from the language code, "en" giving "OptionInfoPopupState_en". The rows of
    // the language list use the same keys, so a new language needs such a text.
    SetTextById(Top("05_LanguageSetting/Text_Info"), "OptionInfoPopupState_" + LocalizedText::GetLanguageCode());
    BindClick(Top("05_LanguageSetting/Button_LanguageSetting"), &OptionInfoPopupState::OnOpenLanguagePopup);
    BindClick(Bottom("01_PushSetting"), OnOpenPushPopup);
    BindClick(Bottom("02_Terms"), OnTerms);
    BindClick(Bottom("03_GameSetting"), &OptionInfoPopupState::OnOpenGameSettingPopup);
    BindClick(Bottom("04_CS"), OnCS);
    BindClick(Bottom("05_Logout"), &OptionInfoPopupState::OnLogout);
    BindClick(Bottom("06_Reset"), OnOpenResetPopup);
    InitGameCenter();
}

void OptionInfoPopupState::InitProfile() {
    const bool inChina = QFServerManager::IsChinaUser();
    // The paths are relative to the top part of the screen, and Top completes them.
    constexpr std::pair<std::string_view, void (*)()> kPlatformButtons[] = {
        {"01_Profile/Ambrel_Profile/Button_Photo", OnAmbrelPhoto}, {"Ambrel", OnAmbrel}, {"Facebook", OnFacebook}};
    for (const auto& [button, onButton] : kPlatformButtons) {
        // Users in China do not see the platform buttons. The handlers are bound all the same,
        // which does nothing while a button is hidden.
        SetActive(Top(button), !inChina);
        BindClick(Top(button), onButton);
    }
    GameUI::SetUserPicture(Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")), /*isThumbnailChanged=*/false);

    const SocialInfo& profile = PlayerInfo::socialInfo;
    // Only the title differs for China; elsewhere it stays as laid out. The id below it is filled
    // in for both.
    if (inChina) SetTextById(Top("02_AmbrelId/Text_Title"), "OptionInfoPopupState_AMBRELID");
    SetText(Top("02_AmbrelId/Text_Info"), profile.id);
    SetText(Top("03_GameId/Text_Info"), PlayerInfo::username);
    SetText("Popup_Option/ID_Info", Format("{0} : {1}", LocalizedText::Get("Common_CScode"), profile.uid));
}

void OptionInfoPopupState::InitServer() {
    const bool offered = CanChangeServer();
    const std::string button = Top("04_Server/Button_ChangeServer");
    // Bound whether or not a change is offered. Disabling the button is what keeps the list shut,
    // while the hidden arrow and darker text show the player why.
    BindClick(button, &OptionInfoPopupState::OnOpenServerPopup);
    Get<Button>(button).SetControlIsEnabled(offered);
    SetActive(Top("04_Server/Arrow_Icon"), offered);
    Get<SpriteText>(Top("04_Server/Text_Info")).color = offered ? kOpenServer : kFixedServer;
    ShowServerName();
}

void OptionInfoPopupState::InitGameCenter() {
    // The button for the other kind of phone may be absent from the layout, so it is looked up as
    // optional and hidden if found.
    if (GameObject* otherPhone = RootObj()->FindOptional(Top("07_GameCenter/BT_iOS_GameCenter")))
        otherPhone->SetActive(false);
    const bool inChina = QFServerManager::IsChinaUser();
    if (inChina) SetText(Top("07_GameCenter/Text_GameCenter"), "");
    SetActive(Top(kGameCenter), !inChina);
    BindClick(Top(kGameCenter), &OptionInfoPopupState::OnGameCenter);
    // Sets the first label from the current sign-in state; later changes arrive through the same
    // method.
    UpdateGameCenterText(GameCenterManager::IsAuth());
}

void OptionInfoPopupState::LoadState() {
    for (const SoundSwitch& sound : kSoundSwitches) {
        auto& toggle = Get<Toggle>(Top(sound.toggle));
        // The stored value is shown before the handler is attached, so filling the screen does not
        // play a click or save anything.
        toggle.ShowOn(UserDataManager::CommonData().GetSoundSetting(sound.type));
        toggle.onChange.Set(sound.onChange);
    }
}

// --- What changes while it is open

void OptionInfoPopupState::ShowServerName() const {
    // Called at the start and again whenever the server list closes.
    SetText(Top("04_Server/Text_Info"), QFServerManager::ServerName());
}

void OptionInfoPopupState::UpdateGameCenterText(bool signedIn) {
    SetTextById(Top(kGameCenter) + "/Text_Info", signedIn ? "Common_Logout" : "Common_Login");
}

void OptionInfoPopupState::OnAvataImgUpdate() {
    // News of a picture may come when the sprite is not there, hence the check. The flag tells
    // SetUserPicture that the thumbnail is a new one, unlike the call at the start.
    if (auto* photo = Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")))
        GameUI::SetUserPicture(photo, /*isThumbnailChanged=*/true);
}

}  // namespace gh
