#pragma once

#include <map>
#include <string>
#include <string_view>

#include "net/ServerType.h"
#include "player/UserCommonData.h"
#include "player/screens/OptionMenu.h"
#include "ui/PopupState.h"

namespace gh {

struct OptionValue;

// The options screen: the player's profile, server, language and sound, and the way to all other settings. It keeps
// nothing of its own but what the player has marked in a list that is open.
class OptionInfoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::OPTION_POPUP_STATE;

    // The phone's services call these when they have news.
    void UpdateGameCenterText(bool signedIn);
    void OnAvataImgUpdate();

    void Start() override;
    void End() override;

private:
    using OnButton = OptionMenu::OnButton;

    enum class OPTION_MENU_TYPE {
        OPTION_TITLE,
        CLOSE,
        AMBREL_PHOTO,
        AMBREL,
        FACEBOOK,
        AMBREL_ID,
        GAME_ID,
        SERVER_CHANGE,
        VERSION,
        LANGUAGE_SETTING,
        PUSH_SETTING,
        TERMS,
        GAME_SETTING,
        CS,
        GAME_RESET,
        LOGOUT,
        GAMECENTER,
    };

    // --- The screen (OptionInfoPopupState.cpp)

    // An empty path means that the row has no such object. A row of that type that exists stays as it is.
    OptionMenu& AddMenu(OPTION_MENU_TYPE type, std::string_view title, std::string_view button, std::string_view value,
                        OnButton onButton = {});
    OptionMenu& AddTitleMenu(OPTION_MENU_TYPE type, std::string_view title);
    OptionMenu& AddBtnMenu(OPTION_MENU_TYPE type, std::string_view button, OnButton onButton,
                           std::string_view value = {});
    OptionMenu& AddTextMenu(OPTION_MENU_TYPE type, std::string_view title, std::string_view value);
    OptionMenu* GetOptionMenu(OPTION_MENU_TYPE type);  // None for a row that is not shown.

    void Init();
    void InitProfile();
    void InitServer();
    void InitBottomMenus();
    void InitGameCenter();
    void LoadState();
    void ShowServerName();
    void ShowLanguageTexts();

    void OnClose() { Close(); }
    void OnGameCenter();
    void OnLogout();

    // --- Its lists (OptionInfoLists.cpp)

    void OnOpenServerPopup();
    void OnServerChange(const OptionValue& server);
    void OnServerPopupOK();
    void OnConfirmChangeServerAction();
    void OnChanceServerPopupClose();

    void OnOpenLanguagePopup();
    void OnLanguageChange(const OptionValue& language);
    void OnLanguagePopupOK();
    void OnLanguagePopupClose();
    void EndLanguagePreview();

    void OnOpenGameSettingPopup();
    void OnGameSettingChange(const OptionValue& setting, bool on);
    void OnGameSettingOK();
    void OnGameSettingClose();

    std::map<OPTION_MENU_TYPE, OptionMenu> _dicOptionInfo;
    SERVER_TYPE _tmpServerType = SERVER_TYPE::DEFAULT_SERVER;
    std::string _tmpLanCode, _changeLanCode;  // The language in use, and the one that is marked and previewed.
    std::map<UserCommonData::GAME_SETTING, bool> _tmpGameSetting;
};

}  // namespace gh
