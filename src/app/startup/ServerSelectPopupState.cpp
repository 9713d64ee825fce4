/*
 * Fills the popup's cards with the supported servers and keeps the chosen one marked. A tap on a
 * card changes only select_server; the choice takes effect in OnConfirm, which sets the server,
 * closes the popup and lets the start-up go on.
 */
#include "app/startup/ServerSelectPopupState.h"

#include "app/Game.h"
#include "engine/controls/Toggle.h"
#include "net/QFServerManager.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const PopupClass<ServerSelectPopupState> registered("Popup_ServerSelect");

std::string CardPath(int index) {
    return Format("Popup/Servers/{0}", index);
}

}  // namespace

void ServerSelectPopupState::SetUIText() {
    SetText("Popup/Text_Title", TitleText::Get("ServerSelect_Title"));
    SetText("Popup/Text_Notice", TitleText::Get("ServerSelect_Notice"));
    SetText("Popup/Confirm_Button/Text", TitleText::Get("txt_confirm"));
}

void ServerSelectPopupState::Start() {
    const auto& servers = QFServerManager::supportServerList;
    // The layout fixes the number of cards. With five cards and three servers, cards 3 and 4 are
    // hidden; servers beyond the last card would not be shown.
    for (int i = 0; i < Get("Popup/Servers").ChildCount(); ++i) {
        SetActive(CardPath(i), i < std::ssize(servers));
        if (i < std::ssize(servers)) SetUpCard(CardPath(i), servers[i]);
    }
    // Comes after the cards have received their data, which Select compares to mark the
    // suggestion.
    Select(select_server);
    BindTap("Popup/Confirm_Button", &ServerSelectPopupState::OnConfirm);
}

void ServerSelectPopupState::SetUpCard(const std::string& path, SERVER_TYPE server) {
    SetText(path + "/Text_Option", QFServerManager::GetServerNameByServerType(server));
    SetText(path + "/Text_Time", QFServerManager::GetServerTimeNameByServerType(server));
    auto& box = Get<Toggle>(path);
    box.data = server;
    box.onChange.Set([this, server] { Select(server); });
}

void ServerSelectPopupState::Select(SERVER_TYPE server) {
    select_server = server;
    // Sets each toggle anew, so marking one clears the others and a tap on the marked card leaves
    // it marked.
    for (Toggle* box : RootObj()->GetComponentsInChildren<Toggle>()) box->ShowOn(box->Data<SERVER_TYPE>() == server);
}

void ServerSelectPopupState::OnConfirm() {
    // The server must be set before ActiveUserProcess resumes the start-up, which
    // QFReqCheckCountry leaves to this popup while it is open.
    QFServerManager::SetServer(select_server);
    Close();
    Game::ActiveUserProcess();
}

}  // namespace gh
