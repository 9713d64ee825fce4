#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/Game.h"
#include "support/EngineTest.h"

namespace gh {

class ScriptedPhone;
class StandInPhone;

// Fixture for whatever runs in the game: the common scene is up, with the English texts, the icons and the sample
// static data. No game state is current and no server answers. The test also fails on a gap in the content that it has
// not taken: a path, a clip or a sound that was asked for and is not there.
class GameTest : public EngineTest {
protected:
    struct NotStarted {};

    GameTest();
    explicit GameTest(NotStarted) {}  // For a fixture that brings the game up by itself.
    ~GameTest() override;

    // Ends the run and brings the game up again with the same data folder.
    void Restart();
    // Through a scene load, up to the end of the state's loader.
    static void Enter(GAME_STATE state);

    // --- The phone: a StandInPhone whose player agrees to everything.

    static StandInPhone& ThePhone();
    // Stands in front of it from the first call on, to see what it is asked and to change what a call returns.
    static ScriptedPhone& PhoneScript();
    // Lets VaneManager's requests through, as after the title, without starting the title's downloads.
    static void ConnectAccountPlatform();

    // --- The player's hand. It reaches only what a finger would, and raises an error that shows the screen otherwise.

    // A control by its caption ("OK") or the end of its path ("Popup/Confirm_Button").
    static void Tap(std::string_view captionOrPath);
    static bool CanTap(std::string_view captionOrPath);
    // The control on the row of the top popup's lists that tells that name:  Tap(OnRowOf("Maple", "Button_Visit"));
    static std::string OnRowOf(std::string_view name, std::string_view control);
    static void PressBackKey();

    // --- The player's eyes

    static std::vector<std::string> ScreenTexts();  // What can be read, from the top down.
    static std::string ScreenText();                // All of it in one text, with the controls.
    static std::string ToastText();                 // Empty when none is shown.
    static SUB_GAME_STATE TopPopup() { return Game::TopSubGameState(); }
    static std::string PopupText(std::string_view path);  // Of a label of the top popup, without colour tags.
    static std::vector<std::string> TakeSounds();         // The names of those that began since the last call.
    static std::string TakeShow();  // The clips and sounds that did, and how often:  B_attack, B_damage x3, Hit x3

private:
    static void StartGame();
};

}  // namespace gh
