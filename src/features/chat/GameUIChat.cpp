// GameUI's operations on the chat window.

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {

void GameUI::ChattingButton() {
    Pending("GameUI::ChattingButton");
}

}  // namespace gh
