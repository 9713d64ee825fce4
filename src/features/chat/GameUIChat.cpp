#include "features/chat/GameUIChat.h"

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{{"ChattingButton", GameUI::ChattingButton}};

}  // namespace

void GameUI::ChattingButton() {
    Pending("GameUI::ChattingButton");
    ToastPopupMessegeWithTextID("GameUI_ChatIsUnbuilt");
}

void GameUI::ChattingButtonTransformZ() {
    Pending("GameUI::ChattingButtonTransformZ");
}

void GameUI::UpdateCurrentTime() {
    Pending("GameUI::UpdateCurrentTime");
}

}  // namespace gh
