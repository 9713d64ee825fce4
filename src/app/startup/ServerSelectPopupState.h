#pragma once

#include "net/ServerType.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The player's choice of a server at the first start.
class ServerSelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SERVER_SELECT_POPUP_STATE;

    SERVER_TYPE select_server = SERVER_TYPE::REAL_SERVER_GLOBAL;  // The suggestion.
};

inline const PopupClass<ServerSelectPopupState> kServerSelectPopupClass;

}  // namespace gh
