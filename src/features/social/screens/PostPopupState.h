#pragma once

#include <string_view>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The mailbox.
class PostPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POST_POPUP_STATE;

    static void InitMsgDic(std::string_view languageCode) { Pending("PostPopupState::InitMsgDic", languageCode); }
};

inline const PopupClass<PostPopupState> kPostPopupClass;

}  // namespace gh
