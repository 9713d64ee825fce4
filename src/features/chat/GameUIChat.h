#pragma once

// GameUI's operations on the chat window.
namespace gh::GameUI {

// Closes the foremost popup of the chat, or else opens or closes its window.
void ChattingButton();
// Tells a player who is too new why the chat is closed, and answers whether it did.
bool RefuseChat();
void ChattingButtonTransformZ();
void UpdateCurrentTime();
void EmoticonPopupOn();  // Lets the player pick one for the line.

}  // namespace gh::GameUI
