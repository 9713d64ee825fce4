#pragma once

#include <string_view>

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The mailbox.
class PostPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_POPUP_STATE;

    static void InitMsgDic(std::string_view languageCode) { Pending("PostPopupState::InitMsgDic", languageCode); }
    enum class POST_TAB_TYPE { ETC = 1, ACTION_POINT };
    static void OpenPopup(POST_TAB_TYPE tab) {
        Pending("PostPopupState::OpenPopup", tab);
        Game::PushSubGameState(Game::POST_POPUP_STATE);
    }
};

inline const PopupClass<PostPopupState> kPostPopupClass;

}  // namespace gh
