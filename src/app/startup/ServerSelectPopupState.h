#pragma once

#include <string>

#include "net/ServerType.h"
#include "ui/PopupState.h"

namespace gh {

// The player's choice of a server at the first start. There is no way past it.
class ServerSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SERVER_SELECT_POPUP_STATE;

    SERVER_TYPE select_server = SERVER_TYPE::REAL_SERVER_GLOBAL;  // The suggestion, until the player marks another.

    void SetUIText() override;
    void Start() override;
    void OnPressBackKey() override {}

private:
    void SetUpCard(const std::string& path, SERVER_TYPE server);
    void Select(SERVER_TYPE server);
    void OnConfirm();
};

}  // namespace gh
