#include "player/screens/OptionInfoPopupState.h"

#include <utility>

#include "app/Game.h"
#include "app/startup/TitleState.h"
#include "engine/controls/Button.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "features/guild/GuildDataManager.h"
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

constexpr Color kServerOffered{0.847f, 0.815f, 0.733f, 1}, kServerFixed{0.513f, 0.482f, 0.447f, 1};

constexpr struct SoundSwitch {
    SOUND_TYPE type;
    std::string_view toggle, textKey;
} kSoundSwitches[] = {
    {SOUND_TYPE::BGM, "06_SoundSetting/Toggle_BGM", "OptionInfoPopupState_BGM"},
    {SOUND_TYPE::SE, "06_SoundSetting/Toggle_EFFECT", "OptionInfoPopupState_SE"},
};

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

void TellPlatformIsDown() {
    GameUI::ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
}

void OnAmbrelPhoto() {
    if (VaneManager::IsEmergencyMode) return TellPlatformIsDown();
    if (PlayerInfo::isGuestPlay) return GameUI::OpenVanePRZAlertPopup();
    VaneManager::ChangeProfilePicture();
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
    Close();
    QFSound::StopBGM();
    TitleState::isAmbrelLogin = false;
    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/true);
}

// --- Building the screen

void OptionInfoPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    SetTextById("Popup_Option/00_Title/Text_Title", "OptionInfoPopupState_Title");
    AddMenu({"Popup_Option/00Button_Close", [this] { Close(); }});
    InitProfile();
    SetText("Popup_Option/Version_Info", VersionText());
    SetActive("Popup_Option/Compatibility_Info", false);
    InitServer();
    AddMenu({Top("05_LanguageSetting/Button_LanguageSetting"), [this] { OnOpenLanguagePopup(); }});
    ShowLanguageTexts();
    InitBottomMenus();
    InitGameCenter();
    LoadState();
}

// A lost session closes the lists without asking them, also one that previews a language.
void OptionInfoPopupState::End() {
    EndLanguagePreview();
    _tmpGameSetting.clear();
    PopupState::End();
}

void OptionInfoPopupState::AddMenu(OptionMenu menu) {
    if (!menu.valueKey.empty()) SetTextById(menu.button + "/Text_Info", menu.valueKey);
    BindTap(menu.button, [onButton = std::move(menu.onButton)] {
        QFSound::PlaySE("UI_Button_Click");
        onButton();
    });
}

void OptionInfoPopupState::InitProfile() {
    const bool inChina = QFServerManager::IsChinaUser();
    const OptionMenu platformMenus[] = {
        {Top("01_Profile/Ambrel_Profile/Button_Photo"), OnAmbrelPhoto},
        {Top("Ambrel"), GameUI::VaneButton},
        {Top("Facebook"), OnFacebook},
    };
    for (const OptionMenu& menu : platformMenus) inChina ? SetActive(menu.button, false) : AddMenu(menu);
    GameUI::SetUserPicture(Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")), /*isThumbnailChanged=*/false);

    const SocialInfo& profile = PlayerInfo::socialInfo;
    SetText(Top("02_AmbrelId/Text_Title"), inChina ? LocalizedText::Get("OptionInfoPopupState_AMBRELID") : "AMBREL ID");
    SetText(Top("02_AmbrelId/Text_Info"), profile.id);
    SetTextById(Top("03_GameId/Text_Title"), "OptionInfoPopupState_UserName");
    SetText(Top("03_GameId/Text_Info"), PlayerInfo::username);
    SetText("Popup_Option/ID_Info", Format("{0} : {1}", LocalizedText::Get("Common_CScode"), profile.uid));
}

void OptionInfoPopupState::InitServer() {
    const bool offered = CanChangeServer();
    const std::string button = Top("04_Server/Button_ChangeServer");
    if (offered) AddMenu({button, [this] { OnOpenServerPopup(); }});
    Get<Button>(button).SetControlIsEnabled(offered);
    Get<SpriteText>(Top("04_Server/Text_Info")).color = offered ? kServerOffered : kServerFixed;
    SetActive(Top("04_Server/Arrow_Icon"), offered);
    ShowServerName();
}

void OptionInfoPopupState::InitBottomMenus() {
    AddMenu({Bottom("01_PushSetting"), OnOpenPushPopup, "Common_PushSetting"});
    AddMenu({Bottom("02_Terms"), OnTerms, "OptionInfoPopupState_Terms"});
    AddMenu({Bottom("03_GameSetting"), [this] { OnOpenGameSettingPopup(); }, "OptionInfoPopupState_GameSetting"});
    AddMenu({Bottom("04_CS"), OnCS, "OptionInfoPopupState_CS"});
    AddMenu({Bottom("05_Logout"), [this] { OnLogout(); }, "Common_Logout"});
    AddMenu({Bottom("06_Reset"), OnOpenResetPopup, "Common_ResetTitle"});
}

void OptionInfoPopupState::InitGameCenter() {
    if (GameObject* otherPhone = RootObj()->FindOptional(Top("07_GameCenter/BT_iOS_GameCenter")))
        otherPhone->SetActive(false);

    const std::string title = Top("07_GameCenter/Text_GameCenter"), button = Top("07_GameCenter/BT_GooglePlay");
    if (QFServerManager::IsChinaUser()) {
        SetText(title, "");
        SetActive(button, false);
        return;
    }
    SetTextById(title, "OptioninfoPopupState_PGSLoginTitle");
    AddMenu({button, [this] { OnGameCenter(); }});
    UpdateGameCenterText(GameCenterManager::IsAuth());
}

void OptionInfoPopupState::LoadState() {
    for (const SoundSwitch& sound : kSoundSwitches) {
        auto& toggle = Get<Toggle>(Top(sound.toggle));
        toggle.ShowOn(UserDataManager::CommonData().GetSoundSetting(sound.type));
        toggle.onChange.Set(std::bind_front(OnSoundChange, sound.type));
    }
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
    if (QFServerManager::IsChinaUser()) return;
    SetTextById(Top("07_GameCenter/BT_GooglePlay/Text_Info"), signedIn ? "Common_Logout" : "Common_Login");
}

void OptionInfoPopupState::OnAvataImgUpdate() {
    if (auto* photo = Find<Sprite>(Top("01_Profile/Ambrel_Profile/Photo")))
        GameUI::SetUserPicture(photo, /*isThumbnailChanged=*/true);
}

}  // namespace gh
