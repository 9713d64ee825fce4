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

const PopupClass<OptionInfoPopupState> registered;

std::string Top(std::string_view path) {
    return std::string("Popup_Option/01_OptionInfo_Top/").append(path);
}

std::string Bottom(std::string_view path) {
    return std::string("Popup_Option/02_OptionInfo_Bottom/").append(path);
}

bool CanChangeServer() {
    return !QFServerManager::IsInReview() && !QFServerManager::IsChinaUser() &&
           QFServerManager::supportServerList.size() >= 2 && QFServerManager::IsLimitOpenDate();
}

std::string VersionText() {
    return Format("{0}{1}({2})", QFServerManager::IsChinaServer() ? "v." : "Ver.",
                  NativeBridgeInterface::getInstance().getAppVersion(), Game::RSCVersion);
}

// --- What the buttons do

void OnSoundChange(SOUND_TYPE type, Control& toggle) {
    QFSound::PlaySE("UI_Button_Click");
    UserCommonData& device = UserDataManager::CommonData();
    const bool on = toggle.As<Toggle>().IsOn();
    if (device.GetSoundSetting(type) != on) device.SetSoundSetting(type, on, /*isSave=*/true);
}

void OnBGMChange(Control& toggle) {
    OnSoundChange(SOUND_TYPE::BGM, toggle);
}

void OnSEChange(Control& toggle) {
    OnSoundChange(SOUND_TYPE::SE, toggle);
}

constexpr struct SoundSwitch {
    SOUND_TYPE type;
    std::string_view toggle, textKey;
    void (*onChange)(Control&);
} kSoundSwitches[] = {
    {SOUND_TYPE::BGM, "06_SoundSetting/Toggle_BGM", "OptionInfoPopupState_BGM", OnBGMChange},
    {SOUND_TYPE::SE, "06_SoundSetting/Toggle_EFFECT", "OptionInfoPopupState_SE", OnSEChange},
};

void TellPlatformIsDown() {
    GameUI::ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
}

void OnAmbrelPhoto() {
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    if (PlayerInfo::isGuestPlay) return GameUI::OpenVanePRZAlertPopup();
    VaneManager::ChangeProfilePicture();
}

void OnAmbrel() {
    GameUI::VaneButton();
}

void OnFacebook() {
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    if (PlayerInfo::isGuestPlay) return GameUI::ToastPopupMessegeWithTextID("Common_VaneFirst");
    VaneManager::FacebookLogin();
}

void OnCS() {
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    VaneManager::OneOnOneInquiry();
}

void OnTerms() {
    const auto showTerms = [] { ActiveUserManager::activeUser().showUserAgreeTerms(); };
    if (QFNetwork::NetworkState() != NETWORK_STATE::NOTREACHABLE) return showTerms();
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "txt_module_network_unreachable", "txt_confirm",
                                                     showTerms);
}

void OnOpenPushPopup() {
    OptionPushSettingPopupState::OpOpen([] { QFNetwork::RequestPacket<QFReqPushSetting>(); });
}

void OnOpenResetPopup() {
    if (GuildDataManager::myGuildInfo().userInfo.JoinState() != GuildState::GUILD_JOIN_STATE::NONE)
        return GameUI::ToastPopupMessegeWithTextID("Common_NotResetUserJoinGuild");
    OptionAccountResetPopupState::OpOpen([] { QFNetwork::RequestPacket<QFReqInitializeUser>(); });
}

}  // namespace

void OptionInfoPopupState::OnGameCenter() {
    if (!GameCenterManager::IsAuth()) return GameCenterManager::GameCenterLogin();
    GameCenterManager::GameCenterLogOut();
    UpdateGameCenterText(false);
}

// A guest who logged out could never come back to the account.
void OptionInfoPopupState::OnLogout() {
    if (PlayerInfo::isGuestPlay) return GameUI::ToastPopupMessegeWithTextID("OptionInfoPopupState_GuestCannotLogOut");
    OnClose();
    QFSound::StopBGM();
    TitleState::isAmbrelLogin = false;
    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/true);
}

// --- Building the screen

void OptionInfoPopupState::Start() {
    PopupState::Start();
    Init();
    LoadState();
}

// A lost session closes the lists without asking them, also one that previews a language.
void OptionInfoPopupState::End() {
    EndLanguagePreview();
    _dicOptionInfo.clear();
    _tmpGameSetting.clear();
    PopupState::End();
}

void OptionInfoPopupState::Init() {
    using enum OPTION_MENU_TYPE;
    AddTitleMenu(OPTION_TITLE, "Popup_Option/00_Title/Text_Title").SetTextKey("OptionInfoPopupState_Title");
    AddBtnMenu(CLOSE, "Popup_Option/00Button_Close", [this] { OnClose(); });
    InitProfile();
    SetText("Popup_Option/Version_Info", VersionText());
    SetActive("Popup_Option/Compatibility_Info", false);
    InitServer();
    AddBtnMenu(LANGUAGE_SETTING, Top("05_LanguageSetting/Button_LanguageSetting"), [this] { OnOpenLanguagePopup(); });
    ShowLanguageTexts();
    InitBottomMenus();
    InitGameCenter();
}

void OptionInfoPopupState::InitProfile() {
    using enum OPTION_MENU_TYPE;
    const bool inChina = QFServerManager::IsChinaUser();
    const auto addOutsideChina = [&](OPTION_MENU_TYPE type, std::string_view button, OnButton onButton) {
        if (inChina) return SetActive(Top(button), false);
        AddBtnMenu(type, Top(button), std::move(onButton));
    };
    addOutsideChina(AMBREL_PHOTO, "01_Profile/Ambrel_Profile/Button_Photo", OnAmbrelPhoto);
    addOutsideChina(AMBREL, "Ambrel", OnAmbrel);
    addOutsideChina(FACEBOOK, "Facebook", OnFacebook);
    GameUI::SetUserPicture(Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")), /*isThumbnailChanged=*/false);

    const SocialInfo& profile = PlayerInfo::socialInfo;
    OptionMenu& account = AddTextMenu(AMBREL_ID, Top("02_AmbrelId/Text_Title"), Top("02_AmbrelId/Text_Info"));
    account.SetTextKey(inChina ? "OptionInfoPopupState_AMBRELID" : "AMBREL ID", /*isLocalised=*/inChina);
    account.SetValuekey(profile.id, /*isLocalised=*/false);

    OptionMenu& nickname = AddTextMenu(GAME_ID, Top("03_GameId/Text_Title"), Top("03_GameId/Text_Info"));
    nickname.SetTextKey("OptionInfoPopupState_UserName");
    nickname.SetValuekey(PlayerInfo::username, /*isLocalised=*/false);

    SetText("Popup_Option/ID_Info", Format("{0} : {1}", LocalizedText::Get("Common_CScode"), profile.uid));
}

void OptionInfoPopupState::InitServer() {
    const bool offered = CanChangeServer();
    const std::string button = Top("04_Server/Button_ChangeServer");
    if (offered) AddBtnMenu(OPTION_MENU_TYPE::SERVER_CHANGE, button, [this] { OnOpenServerPopup(); });
    Get<Button>(button).SetControlIsEnabled(offered);
    SetActive(Top("04_Server/Arrow_Icon"), offered);
    ShowServerName();
}

void OptionInfoPopupState::InitBottomMenus() {
    using enum OPTION_MENU_TYPE;
    const auto add = [this](OPTION_MENU_TYPE type, std::string_view button, std::string_view key, OnButton onButton) {
        AddBtnMenu(type, Bottom(button), std::move(onButton), Bottom(button) + "/Text_Info").SetValuekey(key);
    };
    add(PUSH_SETTING, "01_PushSetting", "Common_PushSetting", OnOpenPushPopup);
    add(TERMS, "02_Terms", "OptionInfoPopupState_Terms", OnTerms);
    add(GAME_SETTING, "03_GameSetting", "OptionInfoPopupState_GameSetting", [this] { OnOpenGameSettingPopup(); });
    add(CS, "04_CS", "OptionInfoPopupState_CS", OnCS);
    add(LOGOUT, "05_Logout", "Common_Logout", [this] { OnLogout(); });
    add(GAME_RESET, "06_Reset", "Common_ResetTitle", OnOpenResetPopup);
}

void OptionInfoPopupState::InitGameCenter() {
    if (GameObject* otherPhone = RootObj()->FindOptional(Top("07_GameCenter/BT_iOS_GameCenter")))
        otherPhone->SetActive(false);

    const std::string button = Top("07_GameCenter/BT_GooglePlay");
    if (QFServerManager::IsChinaUser()) {
        SetText(Top("07_GameCenter/Text_GameCenter"), "");
        SetActive(button, false);
        return;
    }
    AddBtnMenu(OPTION_MENU_TYPE::GAMECENTER, button, [this] { OnGameCenter(); }, button + "/Text_Info");
    UpdateGameCenterText(GameCenterManager::IsAuth());
}

void OptionInfoPopupState::LoadState() {
    for (const SoundSwitch& sound : kSoundSwitches) {
        auto& toggle = Get<Toggle>(Top(sound.toggle));
        toggle.ShowOn(UserDataManager::CommonData().GetSoundSetting(sound.type));
        toggle.onChange.Set(sound.onChange);
    }
}

// --- Its rows

OptionMenu& OptionInfoPopupState::AddMenu(OPTION_MENU_TYPE type, std::string_view title, std::string_view button,
                                          std::string_view value, OnButton onButton) {
    const auto label = [this](std::string_view path) { return path.empty() ? nullptr : Find<SpriteText>(path); };
    Button* control = button.empty() ? nullptr : Find<Button>(button);
    return _dicOptionInfo.try_emplace(type, label(title), control, label(value), std::move(onButton)).first->second;
}

OptionMenu& OptionInfoPopupState::AddTitleMenu(OPTION_MENU_TYPE type, std::string_view title) {
    return AddMenu(type, title, {}, {});
}

OptionMenu& OptionInfoPopupState::AddBtnMenu(OPTION_MENU_TYPE type, std::string_view button, OnButton onButton,
                                             std::string_view value) {
    return AddMenu(type, {}, button, value, std::move(onButton));
}

OptionMenu& OptionInfoPopupState::AddTextMenu(OPTION_MENU_TYPE type, std::string_view title, std::string_view value) {
    return AddMenu(type, title, {}, value);
}

OptionMenu* OptionInfoPopupState::GetOptionMenu(OPTION_MENU_TYPE type) {
    const auto found = _dicOptionInfo.find(type);
    return found == _dicOptionInfo.end() ? nullptr : &found->second;
}

// --- What changes while it is open

void OptionInfoPopupState::ShowServerName() {
    SetText(Top("04_Server/Text_Info"), QFServerManager::ServerName());
}

void OptionInfoPopupState::ShowLanguageTexts() {
    SetTextById(Top("05_LanguageSetting/Text_Info"), "OptionInfoPopupState_" + LocalizedText::GetLanguageCode());
    for (const SoundSwitch& sound : kSoundSwitches) SetTextById(Top(sound.toggle) + "/Text", sound.textKey);
}

void OptionInfoPopupState::UpdateGameCenterText(bool signedIn) {
    if (OptionMenu* row = GetOptionMenu(OPTION_MENU_TYPE::GAMECENTER))
        row->SetValuekey(signedIn ? "Common_Logout" : "Common_Login");
}

void OptionInfoPopupState::OnAvataImgUpdate() {
    if (auto* photo = Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")))
        GameUI::SetUserPicture(photo, /*isThumbnailChanged=*/true);
}

}  // namespace gh
