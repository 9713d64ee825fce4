#include "play/Walk.h"

#include <algorithm>
#include <iostream>

#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/display/Painter.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/words/TextView.h"
#include "play/Pace.h"
#include "play/Ways.h"

namespace gh::Walk {
namespace {

// In seconds of the game's clock.
constexpr double kLongestWait = 86'400;
constexpr double kHoldingTime = 1.5;  // Longer than any long press of the game takes.
constexpr int kLongestSide = 4096;

double NumberIn(std::string_view text, double least, double most) {
    const auto number = TryParseNumber<double>(text);
    if (!number || !(*number >= least && *number <= most)) {
        throw BlockedError(Format("\"{0}\" is no number from {1} to {2}.", text, least, most));
    }
    return *number;
}

Vector2 PointNamed(std::string_view what) {
    if (const auto point = TextView::FindPoint(what)) return *point;
    throw BlockedError(Format("There is no \"{0}\" to tap.", what));
}

// A control or a figure by its name, or "x,y" in pixels from the top left, as in a picture of the screen.
Vector2 PointOf(std::string_view what) {
    const auto numbers = Strings::Split(what, ',');
    if (numbers.size() != 2 || !TryParseNumber<double>(numbers[0])) return PointNamed(what);
    return {static_cast<float>(NumberIn(numbers[0], 0, Screen::Width())),
            static_cast<float>(Screen::Height() - NumberIn(numbers[1], 0, Screen::Height()))};
}

// --- The steps

void Tap(std::string_view what) {
    if (!TextView::ShowMore(what)) Finger::TapAt(PointOf(what));
}

// The finger stays down, so that what a long press shows can be looked at.
void Hold(std::string_view what) {
    Finger::PressAt(PointOf(what));
    RunFor(kHoldingTime);
}

void Drag(std::string_view whatToWhere) {
    constexpr std::string_view kTo = " to ";
    const size_t split = whatToWhere.rfind(kTo);
    if (split == whatToWhere.npos) throw BlockedError("The step is: drag WHAT to WHERE");
    const Vector2 from = PointOf(whatToWhere.substr(0, split)), to = PointOf(whatToWhere.substr(split + kTo.size()));
    Finger::PressAt(from);
    Finger::CarryTo(to);
}

void Scroll(std::string_view notches) {
    InputQueue::Move(Screen::Size() / 2);
    InputQueue::TurnWheel(-static_cast<float>(NumberIn(notches, -1000, 1000)));
}

void Resize(std::string_view size) {
    const auto sides = Strings::Split(size, 'x');
    if (sides.size() != 2) throw BlockedError("A size is written like 1280x720.");
    Screen::SetSize(RoundToInt(NumberIn(sides[0], 1, kLongestSide)), RoundToInt(NumberIn(sides[1], 1, kLongestSide)));
}

struct Step {
    std::string_view verb, argument, meaning;
    void (*take)(std::string_view argument);
    bool settles = true;
};

constexpr Step kSteps[] = {
    {"tap", "WHAT", "a control by its number, its caption or, as /Rows/1, its path; a figure by its name; or X,Y", Tap},
    {"hold", "WHAT", "presses it and keeps the finger there", Hold, false},
    {"lift", "", "the finger", [](std::string_view) { Finger::Lift(); }},
    {"drag", "WHAT to WHERE", "carries it there and lets go", Drag},
    {"type", "TEXT", "into the field that was tapped", [](std::string_view text) { Finger::Type(text); }},
    {"erase", "", "the letter before the caret", [](std::string_view) { Finger::Erase(); }},
    {"send", "", "what was typed, with the keyboard's done key", [](std::string_view) { Finger::Done(); }},
    {"back", "", "the phone's back key", [](std::string_view) { Finger::Back(); }},
    {"scroll", "NOTCHES", "the list in the middle of the screen; below 0 scrolls up", Scroll},
    {"size", "WxH", "gives the screen another size", Resize},
    {"wait", "SECONDS", "lets the game run; on the terminal the servers' time stands still",
     [](std::string_view time) { RunFor(NumberIn(time, 0, kLongestWait)); }, false},
    {"until", "title|village|result", "goes there; a result is that of the first stage not yet cleared", GoTo, false},
    {"look", "", "shows the screen in words",
     [](std::string_view) { std::cout << '\n'
                                      << TextView::Describe() << '\n'; }, false},
    {"picture", "FILE", "writes the screen as a PNG file", [](std::string_view file) { SavePicture(file); }, false},
    {"quit", "", "ends the game", [](std::string_view) { Application::Quit(); }, false},
};

}  // namespace

void Take(std::string_view text) {
    const std::string_view words = Strings::Trim(text);
    if (words.empty()) return;
    const std::string_view verb = words.substr(0, words.find(' ')), argument = Strings::Trim(words.substr(verb.size()));
    const auto* step = std::ranges::find(kSteps, verb, &Step::verb);
    if (step == std::end(kSteps)) {
        if (!TextView::ShowMore(words)) Finger::TapAt(PointNamed(words));
        return Settle();
    }
    if (argument.empty() != step->argument.empty())
        throw BlockedError(Format("The step is: {0} {1}", verb, step->argument));

    step->take(argument);
    if (step->settles) Settle();
}

std::string Help() {
    std::string help;
    for (const Step& step : kSteps)
        help += Format("  {0,-30}{1}\n", Format("{0} {1}", step.verb, step.argument), step.meaning);
    return help + "A number or a caption alone is a tap.\n";
}

}  // namespace gh::Walk
