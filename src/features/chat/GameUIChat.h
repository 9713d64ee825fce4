#pragma once

// GameUI's operations on the chat window.
namespace gh::GameUI {

void ChattingButton();
void ChattingButtonTransformZ();
void UpdateCurrentTime();

}  // namespace gh::GameUI
