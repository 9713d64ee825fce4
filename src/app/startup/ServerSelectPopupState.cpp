#include "app/startup/ServerSelectPopupState.h"

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "net/QFServerManager.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const PopupClass<ServerSelectPopupState> registered;

}  // namespace

void ServerSelectPopupState::SetUIText() {
    SetText("Popup/Text_Title", TitleText::Get("ServerSelect_Title"));
    SetText("Popup/Text_Notice", TitleText::Get("ServerSelect_Notice"));
    SetText("Popup/Confirm_Button/Text", TitleText::Get("txt_confirm"));
}

void ServerSelectPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    const auto& servers = QFServerManager::supportServerList;
    for (int i = 0; i < Get("Popup/Servers").ChildCount(); ++i) {
        const std::string path = Format("Popup/Servers/{0}", i);
        SetActive(path, i < std::ssize(servers));
        if (i < std::ssize(servers)) SetUpButton(path, servers[i]);
    }
    BindTap("Popup/Confirm_Button", &ServerSelectPopupState::OnConfirm);
}

void ServerSelectPopupState::SetUpButton(const std::string& path, SERVER_TYPE server) {
    SetText(path + "/Text", QFServerManager::GetServerNameByServerType(server));
    SetText(path + "/Text_Region", QFServerManager::GetServerTimeNameByServerType(server));
    Get<RadioButton>(path).SetValue(server == select_server);
    BindTap(path, [this, server] { select_server = server; });
}

void ServerSelectPopupState::OnConfirm() {
    QFServerManager::SetServer(select_server);
    Close();
    Game::ActiveUserProcess();
}

}  // namespace gh
