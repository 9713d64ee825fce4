#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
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
// stands in braces, {Wolf}. A popup or menu is told without what it lies on, unless a lesson lights up something there.
std::string Describe();

// What is read together: a popup, the village, a notice.
struct Section {
    const GameObject* object = nullptr;
    const GameObject* popup = nullptr;  // Or menu, that it stands on.
    bool passes = false;                // words/Aside.h
    bool hasFigures = false;
    bool pointsBehind = false;         // A lesson lights up something there.
    bool asksForTouch = false;         // Anywhere, to go on.
    std::string words;                 // Its lines in Describe.
    std::string said;                  // The same without what can be tapped.
    std::vector<std::string> texts;    // What it says, without numbers.
    std::vector<std::string> choices;  // What can be tapped now, without the numbers.
};
struct Reading {
    std::vector<Section> aside, front;

    const GameObject* Popup() const { return front.empty() ? nullptr : front.back().popup; }
};
Reading Read();

// The same with all pictures, each as its sign, and without numbers, so that two descriptions differ only where the
// screen does. ◎ is a wide rim, which marks what is chosen; what lies in shadow stands in brackets:  (🔮)
std::string DescribeWithPictures();

std::string LettersOf(std::string words);  // As long as they stay the same, only a clock moves.

// Without control characters: texts come from servers and other players, and must not steer the terminal.
std::string Printable(std::string_view text);

// The texts that can be read, from the top down.
std::vector<std::string> Texts();

// For tests and for the ways of the program itself: the control that a finger can reach and that has this caption,
// whose path ends so, that has this among its texts, as a name beside a count, or whose name begins or ends with
// these words; or none.
Control* FindControl(std::string_view captionOrPath);

// Whether a text says that a touch anywhere goes on.
bool AsksForTouch();
// Where a touch goes on without choosing anything: on what a lesson has lit up, on such a text, on a popup's only
// button if that says "OK" or the like, or beside a menu in which nothing is to be chosen.
std::optional<Vector2> HintPoint();

// What a number or a name means to somebody who has read the screen: only what Describe tells, and rather what is open.
// Both raise an AmbiguousError where several things are called so.
class AmbiguousError : public Error {
public:
    using Error::Error;
};

// Moves the list on if that is its "further down" or its number. Answers whether it is.
bool ShowMore(std::string_view numberOrName);

// Where a finger touches that control or text, or the figure of that name; or none. A name that begins with a slash is
// the end of a control's path, and reaches that whatever is told.
std::optional<Vector2> FindPoint(std::string_view numberOrName);

}  // namespace TextView
}  // namespace gh
