/*
 * Translates the words of a template line into the fields of its box and links the boxes into a
 * tree. ReadWord finds a word in one table, whose entries write straight to the box, so where two
 * words set the same field the one read last holds. Adopt builds the tree; OwnPlace searches it
 * downwards for a named group, and NearestPlace repeats that search from each parent upwards until
 * one is found.
 */
#include "engine/layout/LayoutBox.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Error.h"
#include "engine/device/Screen.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

constexpr std::pair<std::string_view, Vector2> kSides[] = {
    {"top-left", {-1, 1}},     {"top", {0, 1}},     {"top-right", {1, 1}},
    {"left", {-1, 0}},         {"center", {0, 0}},  {"right", {1, 0}},
    {"bottom-left", {-1, -1}}, {"bottom", {0, -1}}, {"bottom-right", {1, -1}},
};

Vector2 SideNamed(std::string_view name) {
    const auto* found = std::ranges::find(kSides, name, &std::pair<std::string_view, Vector2>::first);
    if (found == std::end(kSides)) throw FormatError("\"" + std::string(name) + "\" is no side like left or top-right");
    return found->second;
}

float NumberIn(std::string_view text) {
    float number = 0;
    ReadValue(text, number);
    return number;
}

// One number stands for both axes.
Vector2 PairIn(std::string_view text) {
    if (text.find(',') == std::string_view::npos) return {NumberIn(text), NumberIn(text)};
    Vector2 pair;
    ReadValue(text, pair);
    return pair;
}

// A fixed length takes the axis out of the sharing of spare room, just as SetShare drops the
// length. After `w=200` and then `wide` the box has a share of 1 and no width.
void SetLength(std::optional<float>& length, float& share, float value) {
    length = value;
    share = 0;
}

void SetShare(std::optional<float>& length, float& share, float value) {
    length.reset();
    share = std::max(value, 0.f);
}

void SetGrid(LayoutBox& box, std::string_view columns) {
    box.arrangement = LayoutBox::Arrangement::Grid;
    ReadValue(columns, box.columns);
    if (box.columns < 1) throw FormatError("a grid needs at least one column");
}

void SetSide(LayoutBox& box, LayoutBox::Role role, std::string_view side) {
    box.role = role;
    box.side = SideNamed(side);
}

// The smaller of the display's room and the given size holds on each axis: with room for 1000 by
// 960, a cap of 1200,800 gives 1000 by 800. The room is read once, along with the word.
void FitToDisplay(LayoutBox& box, std::string_view most) {
    const Vector2 room = Screen::Room();
    Vector2 cap;
    ReadValue(most, cap);
    SetLength(box.width, box.share.x, std::min(room.x, cap.x));
    SetLength(box.height, box.share.y, std::min(room.y, cap.y));
}

void Fill(LayoutBox& box) {
    SetShare(box.width, box.share.x, 1);
    SetShare(box.height, box.share.y, 1);
}

// A word with a value ends in "=".
const auto& LayoutWords() {
    using enum LayoutBox::Arrangement;
    using enum LayoutBox::Role;
    using Box = LayoutBox&;
    using Value = std::string_view;
    static const std::map<std::string, void (*)(Box, Value)> words = {
        {"row", [](Box box, Value) { box.arrangement = Row; }},
        {"column", [](Box box, Value) { box.arrangement = Column; }},
        {"stack", [](Box box, Value) { box.arrangement = Stack; }},
        {"grid=", SetGrid},
        {"gap=", [](Box box, Value value) { box.gap = NumberIn(value); }},
        {"pad=", [](Box box, Value value) { box.pad = PairIn(value); }},
        {"hold=", [](Box box, Value value) { box.hold = SideNamed(value); }},
        {"closeup", [](Box box, Value) { box.closesGaps = true; }},
        {"w=", [](Box box, Value value) { SetLength(box.width, box.share.x, NumberIn(value)); }},
        {"h=", [](Box box, Value value) { SetLength(box.height, box.share.y, NumberIn(value)); }},
        {"display=", FitToDisplay},
        {"minw=", [](Box box, Value value) { box.least.x = NumberIn(value); }},
        {"minh=", [](Box box, Value value) { box.least.y = NumberIn(value); }},
        {"wide", [](Box box, Value) { SetShare(box.width, box.share.x, 1); }},
        {"wide=", [](Box box, Value value) { SetShare(box.width, box.share.x, NumberIn(value)); }},
        {"tall", [](Box box, Value) { SetShare(box.height, box.share.y, 1); }},
        {"tall=", [](Box box, Value value) { SetShare(box.height, box.share.y, NumberIn(value)); }},
        {"fill", [](Box box, Value) { Fill(box); }},
        {"behind", [](Box box, Value) { box.role = Behind; }},
        {"cover", [](Box box, Value) { box.role = Cover; }},
        {"pin=", [](Box box, Value value) { SetSide(box, Pinned, value); }},
        {"edge=", [](Box box, Value value) { SetSide(box, OnEdge, value); }},
        {"inset=", [](Box box, Value value) { box.inset = PairIn(value); }},
        {"in=", [](Box box, Value value) { box.wantedPlace = value; }},
        {"reach", [](Box box, Value) { box.reachesOverParent = true; }},
    };
    return words;
}

}  // namespace

bool LayoutBox::ReadWord(const TemplateWord& word) {
    // A bare word such as `row` comes as a value without a key. `gap=8` is looked up as `gap=`, so
    // a bare `gap` finds nothing.
    const auto found = LayoutWords().find(word.key.empty() ? word.value : word.key + "=");
    if (word.IsText() || found == LayoutWords().end()) return false;
    found->second(*this, word.value);
    return true;
}

// The links own nothing and go both ways, so boxes must keep their address while the tree is in
// use.
void LayoutBox::Adopt(LayoutBox& child) {
    child.parent = this;
    children.push_back(&child);
}

LayoutBox* LayoutBox::OwnPlace(std::string_view name) {
    for (LayoutBox* child : children) {
        // A child without a name ends the search on that branch, even if a named one lies below
        // it. Among equal names the first in depth-first order wins.
        if (child->placeName.empty()) continue;
        if (LayoutBox* place = child->placeName == name ? child : child->OwnPlace(name)) return place;
    }
    return nullptr;
}

LayoutBox* LayoutBox::NearestPlace(std::string_view name) {
    LayoutBox* own = OwnPlace(name);
    return own || !parent ? own : parent->NearestPlace(name);
}

bool LayoutBox::IsLine() const {
    // An arrangement left unsaid counts as a line too, and KeepGapsClosed then treats it as a
    // column.
    return arrangement != Arrangement::Grid && arrangement != Arrangement::Stack;
}

Vector2 LayoutBox::Scale() const {
    return object ? LayoutScaleOf(*object) : Vector2{1, 1};
}

Vector2 LayoutScaleOf(const GameObject& object) {
    // A mirrored object takes the same room as an unmirrored one, so -2 becomes 2. Turning 0 into
    // 1 lets positions be divided by the scale.
    const auto usable = [](float scale) { return scale == 0 ? 1 : std::abs(scale); };
    return {usable(object.localScale.x), usable(object.localScale.y)};
}

}  // namespace gh
