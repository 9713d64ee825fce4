#pragma once

#include <limits>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

class Control;
class GameObject;
class SkeletonAnimation;
class Told;
struct Seen;

// One thing on the screen, in words.
struct Phrase {
    static constexpr size_t kOnTop = std::numeric_limits<size_t>::max();

    std::string words;
    Rect area;                           // In pixels.
    const GameObject* object = nullptr;  // That shows it.
    size_t drawn = kOnTop;               // Its place in the order of drawing.
    bool isSign = false;                 // Of a picture that has a name.
    bool asksForTouch = false;           // It says that a touch anywhere goes on.
    Control* control = nullptr;
    const SkeletonAnimation* figure = nullptr;
    std::vector<std::string> captions = {};  // Of a control: what its words are made of.
    std::string state = {};
    int number = 0;     // Of what can be tapped.
    Vector2 step = {};  // By which the list that the control is shows more.

    bool CanBeTapped() const { return control || asksForTouch; }
    bool IsOpen() const;   // A tap on the control does what it is there for.
    bool IsLitUp() const;  // By a lesson.
};

using Phrases = std::vector<Phrase>;

// A number, amount or time, as a badge shows it, also with a sign as in "Lv.5" and "x2", or some stars.
bool IsCount(std::string_view text);

// What it says of itself. None says nothing, nor does one that fails: the rest of the screen can still be read.
std::string WordsOf(const Told* speaker);

// What can be read, and the pictures that have a name. What one component says for several is one phrase.
Phrases ReadPhrases(std::span<const Seen> sight);

// Signs are told where they say what is counted, "crystals x20", or where no other words say what it is.
std::vector<std::string> WithoutIdleSigns(std::span<const Phrase> phrases);

}  // namespace gh
