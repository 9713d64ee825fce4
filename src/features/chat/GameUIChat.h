#pragma once

// GameUI's operations on the chat window.
namespace gh::GameUI {

void ChattingButton();

}  // namespace gh::GameUI
