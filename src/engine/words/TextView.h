#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

class Control;
class GameObject;

// The screen in words, for failing tests and for people without a display.
namespace TextView {

// What can be read and what can be tapped, line by line as it stands on the screen:
//
//     Notice
//     Do you want to quit?
//     [1 No]  [2 Yes]
//
// An icon is told by its signs, what is written on it, and its badges. After the words of a control comes its state,
// such as (on) or (not now), or what the pictures on it say: (chosen) for a wide rim, (ticked), (dimmed). A figure
// stands in braces, {Wolf}. What lies under a panel or under the shade behind a dialog is left out.
std::string Describe();

// What is read together: a popup, the village, a notice.
struct Section {
    const GameObject* object = nullptr;
    const GameObject* popup = nullptr;     // Or menu, that it stands on.
    bool isAside = false, passes = false;  // words/Aside.h
    bool hasFigures = false;
    bool pointsBehind = false;         // A lesson lights up something there.
    std::string words;                 // Its lines in Describe.
    std::string said;                  // The same without what can be tapped.
    std::vector<std::string> texts;    // What it says, without numbers.
    std::vector<std::string> choices;  // What can be tapped now, without the numbers.
};
std::vector<Section> Sections();
// Of these the topmost popup, with what it points at; or else the scene.
std::vector<Section> InFront(std::vector<Section> sections);

// The same with all pictures, each as its sign, and without numbers, so that two descriptions differ only where the
// screen does. ◎ is a wide rim, which marks what is chosen; what lies in shadow stands in brackets:  (🔮)
std::string DescribeWithPictures();

std::string LettersOf(std::string words);  // As long as they stay the same, only a clock moves.

// Without control characters: texts come from servers and other players, and must not steer the terminal.
std::string Printable(std::string_view text);

// The texts that can be read, from the top down.
std::vector<std::string> Texts();

// The control that a finger can reach and that has this caption or number in Describe, whose path ends so, that has
// this among its texts, as a name beside a count, or whose caption begins with these words; or none.
Control* FindControl(std::string_view numberCaptionOrPath);

// Whether a text says that a touch anywhere goes on.
bool AsksForTouch();
// Where a touch goes on: on what a lesson has lit up, on such a text, on the only button of a popup, or beside a menu.
std::optional<Vector2> HintPoint();

// Moves the list on if that is its "further down" or its number. Answers whether it is.
bool ShowMore(std::string_view numberOrWords);

// Where a finger touches that control or text, or the figure of that name; or none.
std::optional<Vector2> FindPoint(std::string_view name);

}  // namespace TextView
}  // namespace gh
