#pragma once

#include <functional>
#include <string>

// The stand-in phone has no display of its own, so it borrows the game's dialogs. It waits until they are free, and
// comes back when the game has closed its dialog before the player has answered.
namespace gh::PhoneScreen {

void Ask(std::string question, std::function<void(bool yes)> then);
void Tell(std::string text, std::function<void()> then);

}  // namespace gh::PhoneScreen
