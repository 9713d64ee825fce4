#pragma once

#include <string>

#include "net/ServerType.h"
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
    // --- The screen (OptionInfoPopupState.cpp)

    void Init();
    void InitProfile();
    void InitServer();
    void InitGameCenter();
    void LoadState();
    void ShowServerName() const;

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

    SERVER_TYPE _tmpServerType = SERVER_TYPE::DEFAULT_SERVER;
    std::string _tmpLanCode, _changeLanCode;  // The language in use, and the one that is marked and previewed.
};

}  // namespace gh
