// The lists that the options screen opens: servers, languages and game settings.

#include <utility>
#include <vector>

#include "app/Game.h"
#include "features/social/requests/QFReqVirtualBattleUpdate.h"
#include "lobby/VillageUnitManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/screens/OptionInfoPopupState.h"
#include "player/screens/OptionListAllOnOffPopupState.h"
#include "player/screens/OptionListPopupState.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using GAME_SETTING = UserCommonData::GAME_SETTING;

// A server travels through the list as its enum number and a language as its code in the name.
// ServerOf turns the number back.
OptionValue ValueOf(SERVER_TYPE server) {
    return {.number = static_cast<int32_t>(server)};
}

OptionValue ValueOf(std::string_view languageCode) {
    return {.name = std::string(languageCode)};
}

SERVER_TYPE ServerOf(const OptionValue& value) {
    return static_cast<SERVER_TYPE>(value.number);
}

// Puts the current value on top and the others below in their own order: with B current, A, B, C
// becomes B, A, C. The current value is listed even if the supported ones lack it.
std::vector<OptionValue> CurrentFirst(const auto& current, const auto& all) {
    std::vector<OptionValue> values = {ValueOf(current)};
    for (const auto& other : all) {
        if (other != current) values.push_back(ValueOf(other));
    }
    return values;
}

void StoreGameSettings(const std::vector<OptionSwitch>& switches) {
    using enum UserCommonData::GAME_SETTING;
    UserCommonData& device = UserDataManager::CommonData();
    // Both old values are read before the loop overwrites them, as the checks at the end need them
    // to see what changed.
    const bool hidAuras = device.GetGameSetting(BLESS_EFFECT_STOP_HERO);
    const bool acceptedMatches = device.GetGameSetting(ACCEPT_FRIENDLY_MATCH);

    // Each switch is set without saving, and one save after the loop writes them together.
    for (const OptionSwitch& setting : switches)
        device.SetGameSetting(GAME_SETTING{setting.value.number}, setting.on, /*isSave=*/false);
    UserDataManager::SaveCommonData();

    // The village units are loaded again, and the server is told, only if the setting concerned
    // really changed. Pressing OK on an untouched list does neither.
    if (device.GetGameSetting(BLESS_EFFECT_STOP_HERO) != hidAuras)
        VillageUnitManager::LoadVillageUnitActors(PlayerInfo::villageUnit);
    if (device.GetGameSetting(ACCEPT_FRIENDLY_MATCH) != acceptedMatches)
        QFNetwork::RequestPacket<QFReqVirtualBattleUpdate>();
}

}  // namespace

// --- The server

void OptionInfoPopupState::OnOpenServerPopup() {
    // The mark starts at the current server, so OK without a choice counts as no change. The
    // callbacks below hold this screen's address, so it must outlive the list.
    _tmpServerType = QFServerManager::GetCurrentServer();
    OptionListPopupState::OnOpen({
        .titleTextKey = "OptionInfoPopupState_ServerChangePopupTitle",
        .subTitleTextKey = "OptionInfoPopupState_ServerChangePopupSubTitle",
        .data = CurrentFirst(_tmpServerType, QFServerManager::supportServerList),
        .selectData = ValueOf(_tmpServerType),
        .onSelect = std::bind_front(&OptionInfoPopupState::OnServerChange, this),
        .onOKBtn = [this] { OnServerPopupOK(); },
        .onCancelBtn = [this] { OnChanceServerPopupClose(); },
        .getListText = [](const auto& value) { return QFServerManager::GetServerNameByServerType(ServerOf(value)); },
        .getSubListText =
            [](const auto& value) { return QFServerManager::GetServerTimeNameByServerType(ServerOf(value)); },
    });
}

void OptionInfoPopupState::OnServerChange(const OptionValue& server) {
    // Only the mark moves here. The server itself is switched after the warning has been
    // confirmed.
    _tmpServerType = ServerOf(server);
}

void OptionInfoPopupState::OnServerPopupOK() {
    // The same server needs no warning and no new login, so OK then acts like Cancel.
    if (_tmpServerType == QFServerManager::GetCurrentServer()) return OnChanceServerPopupClose();
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "OptionInfoPopupState_ServerChangeWarningTitle", "OptionInfoPopupState_ServerChangeWarning", "Common_No",
        "Common_Yes", [this] { OnConfirmChangeServerAction(); }, [this] { OnChanceServerPopupClose(); });
}

void OptionInfoPopupState::OnConfirmChangeServerAction() {
    // The server is set before the logout, so that the login that follows meets the new one. The
    // player is not logged in automatically there.
    QFServerManager::SetServer(_tmpServerType);
    Game::LogoutSeq(/*autoLogin=*/false, /*platformLogout=*/false);
}

void OptionInfoPopupState::OnChanceServerPopupClose() {
    Game::Popup<OptionListPopupState>().OnClose();
    ShowServerName();
}

// --- The language

void OptionInfoPopupState::OnOpenLanguagePopup() {
    // Equal codes mean that nothing is being previewed. EndLanguagePreview relies on this, and so
    // does OK when it looks for a change.
    _tmpLanCode = _changeLanCode = LocalizedText::GetLanguageCode();
    OptionListPopupState::OnOpen({
        .titleTextKey = "OptionInfoPopupState_LanguageSettingTitle",
        .subTitleTextKey = "OptionInfoPopupState_LanguageSettingSubTitle",
        .data = CurrentFirst(_tmpLanCode, LanguageCode::SupportedLanguage::GetSupportLanCodes()),
        .selectData = ValueOf(_tmpLanCode),
        .onSelect = std::bind_front(&OptionInfoPopupState::OnLanguageChange, this),
        .onOKBtn = [this] { OnLanguagePopupOK(); },
        .onCancelBtn = [this] { OnLanguagePopupClose(); },
        .getListText = [](const auto& value) { return LocalizedText::Get("OptionInfoPopupState_" + value.name); },
    });
}

// The list speaks the marked language at once, so that a player who cannot read the old one finds OK.
void OptionInfoPopupState::OnLanguageChange(const OptionValue& language) {
    // The texts must change before UpdateText, which looks them up again. It renews the title and
    // buttons, while the rows keep the texts they got when the list opened.
    LocalizedText::InitLanguageChange(language.name);
    _changeLanCode = language.name;
    Game::Popup<OptionListPopupState>().UpdateText();
}

void OptionInfoPopupState::OnLanguagePopupOK() {
    // Also reached when the player marked another language and then went back to the first, which
    // has by then restored the texts.
    if (_changeLanCode == _tmpLanCode) return OnLanguagePopupClose();
    TitleText::Init(_changeLanCode);
    LocalizedText::Init(_changeLanCode);
    // With both codes equal the preview counts as settled. Otherwise End would bring the old
    // language back when this screen goes.
    _tmpLanCode = _changeLanCode;
    // The choice is stored before the logout, and read back from LocalizedText after its Init
    // rather than taken from the marked code.
    UserDataManager::CommonData().currentLanguage.Set(LocalizedText::GetLanguageCode());
    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/false);
}

void OptionInfoPopupState::OnLanguagePopupClose() {
    // The old texts return before the list closes.
    EndLanguagePreview();
    Game::Popup<OptionListPopupState>().OnClose();
}

void OptionInfoPopupState::EndLanguagePreview() {
    // Makes a second call harmless: Cancel ends the preview, and End calls this again when the
    // screen goes. If no language list was ever opened both codes are empty, and nothing happens
    // either.
    if (_changeLanCode == _tmpLanCode) return;
    // With "en" in use and "ko" marked, the texts go back to "en" and the mark follows.
    LocalizedText::InitLanguageChange(_tmpLanCode);
    _changeLanCode = _tmpLanCode;
}

// --- The game settings

void OptionInfoPopupState::OnOpenGameSettingPopup() {
    const auto close = [] { Game::Popup<OptionListAllOnOffPopupState>().OnClose(); };
    // Holds its own copy of close, since both callbacks run long after this method has returned.
    const auto store = [close](const std::vector<OptionSwitch>& switches) {
        StoreGameSettings(switches);
        close();
    };
    OptionSwitches settings{.titleTextKey = "OptionInfoPopupState_GameSetting", .onOKBtn = store, .onCancelBtn = close};
    // The setting's number serves as the value of its switch, and StoreGameSettings turns it back
    // into the setting. This needs the settings to be numbered from 0 without gaps.
    for (int number = 0; number < UserCommonData::kGameSettingCount; ++number) {
        const GAME_SETTING setting{number};
        settings.data.push_back({{number},
                                 Format("OptionInfoPopupState_{0}", UserCommonData::GetGameSettingString(setting)),
                                 UserDataManager::CommonData().GetGameSetting(setting)});
    }
    OptionListAllOnOffPopupState::OnOpen(std::move(settings));
}

}  // namespace gh
