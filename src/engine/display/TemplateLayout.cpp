#include "engine/display/TemplateLayout.h"

#include <algorithm>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Error.h"
#include "engine/controls/Area.h"
#include "engine/controls/LayoutRect.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/TemplateWord.h"

namespace gh {
namespace {

using Arrangement = TemplateLayout::Arrangement;
using Hints = TemplateLayout::Hints;
using HintMap = std::unordered_map<const GameObject*, Hints>;

constexpr Vector2 kRoom{1400, 900};   // What the narrowest screen shows, less a margin.
constexpr Vector2 kCover{1280, 720};  // A sprite of this size is there to lie behind or over everything.
constexpr float kUnknownTextLetters = 8;
constexpr int kUnknownTextLines = 3;
constexpr float kCaptionMargin = 8;

// A child and the room that it takes with all that is below it, in its parent's space.
struct Block {
    GameObject* object = nullptr;
    Rect room;
    bool placed = false;

    void MoveTo(Vector2 center) {
        const Vector2 by = center - room.Center();
        object->localPosition += {by.x, by.y};
        room = Rect::Around(center, room.Size());
    }
};

void Grow(std::optional<Rect>& room, const Rect& by) {
    room = room ? room->Union(by) : by;
}

std::optional<Rect> RoomOf(std::span<const Block> blocks) {
    std::optional<Rect> room;
    for (const Block& block : blocks) Grow(room, block.room);
    return room;
}

bool Fits(Vector2 size, Vector2 within) {
    return size.x <= within.x && size.y <= within.y;
}

// Code fills most labels in later, so an empty one keeps room for a few words, or for its maximum width.
Rect RoomOfLabel(const SpriteText& label) {
    const bool isKnown = !label.Text().empty();
    const float guess = isKnown ? label.TotalWidth() : label.characterSize * kUnknownTextLetters;
    const int spareLines = label.multiline && !isKnown ? kUnknownTextLines : 1;
    const int lines = std::max(label.DisplayLineCount(), label.maxLineCount > 0 ? label.maxLineCount : spareLines);
    const Vector2 size{label.maxWidth > 0 ? label.maxWidth : guess, label.BaseLineHeight() * label.lineSpacing * lines};
    return Rect::Around(-AnchorPoint(label.anchor, size), size);
}

std::optional<Rect> OwnRoom(const GameObject& object) {
    std::optional<Rect> room;
    for (const Renderer* renderer : object.GetComponents<Renderer>()) {
        const auto* label = dynamic_cast<const SpriteText*>(renderer);
        const Rect shape = label ? RoomOfLabel(*label) : Flat(renderer->LocalBounds());
        if (!shape.IsEmpty()) Grow(room, shape);
    }
    if (const auto* list = object.GetComponent<ScrollList>()) Grow(room, list->Window());
    if (const auto* rect = object.GetComponent<LayoutRect>()) Grow(room, rect->Extents());
    return room;
}

Sprite* PlainSprite(const GameObject& object) {
    return object.GetComponent<Control>() ? nullptr : object.GetComponent<Sprite>();
}

// --- Arranging

using Lines = std::vector<std::span<Block>>;

template <class Joins>
Lines BreakIntoLines(std::span<Block> blocks, Joins joinsLine) {
    Lines lines;
    for (Block& block : blocks) {
        if (lines.empty() || !joinsLine(lines.back(), block)) lines.emplace_back(&block, 0);
        lines.back() = {lines.back().data(), lines.back().size() + 1};
    }
    return lines;
}

Vector2 SizeOfLine(std::span<const Block> line, float gap) {
    Vector2 size{-gap, 0};
    for (const Block& block : line) size = {size.x + gap + block.room.width, std::max(size.y, block.room.height)};
    return size;
}

// Centres the lines on the origin, one below the other. In a grid they begin at the same left edge.
void PlaceLines(const Lines& lines, float gap, bool isGrid) {
    Vector2 whole{0, -gap};
    for (const auto line : lines) {
        whole = {std::max(whole.x, SizeOfLine(line, gap).x), whole.y + gap + SizeOfLine(line, gap).y};
    }
    float top = whole.y / 2;
    for (const auto line : lines) {
        const Vector2 size = SizeOfLine(line, gap);
        float left = -(isGrid ? whole.x : size.x) / 2;
        for (Block& block : line) {
            block.MoveTo({left + block.room.width / 2, top - size.y / 2});
            left += block.room.width + gap;
        }
        top -= size.y + gap;
    }
}

// One below the other, but neighbours of one size, such as buttons or slots, side by side. When that is too high for
// the room, every line is filled.
void Flow(std::span<Block> blocks, float gap, Vector2 room) {
    const auto hasRoom = [&](std::span<Block> line, const Block& next) {
        return SizeOfLine(line, gap).x + gap + next.room.width <= room.x;
    };
    const auto isAlike = [&](std::span<Block> line, const Block& next) {
        return hasRoom(line, next) && (line.back().room.Size() - next.room.Size()).Length() < 1 &&
               !next.object->GetComponent<SpriteText>();
    };
    PlaceLines(BreakIntoLines(blocks, isAlike), gap, false);
    if (RoomOf(blocks)->height > room.y) PlaceLines(BreakIntoLines(blocks, hasRoom), gap, false);
}

void Arrange(std::span<Block> blocks, const Hints& hints, Vector2 room) {
    if (hints.arrangement == Arrangement::Flow) return Flow(blocks, hints.gap, room);
    if (hints.arrangement == Arrangement::Stack) return;
    const size_t perLine = hints.arrangement == Arrangement::Row    ? blocks.size()
                           : hints.arrangement == Arrangement::Grid ? hints.columns
                                                                    : 1;
    PlaceLines(BreakIntoLines(blocks, [&](std::span<Block> line, const Block&) { return line.size() < perLine; }),
               hints.gap, hints.arrangement == Arrangement::Grid);
}

// Moves the group down until it is clear of the placed blocks, but for those that hold it as a frame does.
void Avoid(std::span<Block> group, std::vector<Block> placed, float gap) {
    std::ranges::sort(placed, std::greater(), [](const Block& block) { return block.room.Max().y; });
    for (const Block& obstacle : placed) {
        const Rect room = *RoomOf(group);
        const bool isFrame =
            PlainSprite(*obstacle.object) && obstacle.room.Contains(room.Min()) && obstacle.room.Contains(room.Max());
        if (isFrame || obstacle.room.Intersection(room).IsEmpty()) continue;
        for (Block& block : group) block.MoveTo(block.room.Center() - Vector2{0, room.Max().y - obstacle.room.y + gap});
    }
}

void ShrinkToScreen(std::span<Block> group) {
    const Rect room = *RoomOf(group);
    const float scale = std::min(kRoom.x / room.width, kRoom.y / room.height);
    if (scale >= 1) return;
    for (Block& block : group) {
        block.object->localScale = block.object->localScale.Scaled({scale, scale, 1});
        block.object->localPosition = block.object->localPosition.Scaled({scale, scale, 1});
        block.room = Rect::Around(block.room.Center() * scale, block.room.Size() * scale);
    }
}

// --- One object and its children

// A sprite without a size of its own grows to hold the content.
void Wrap(Sprite* sprite, const Rect& content, float pad) {
    if (!sprite || sprite->hasOwnSize) return;
    const auto reach = [](float low, float high) { return 2 * std::max(std::abs(low), std::abs(high)); };
    sprite->SetSize(std::max(sprite->width, reach(content.x, content.Max().x) + 2 * pad),
                    std::max(sprite->height, reach(content.y, content.Max().y) + 2 * pad));
}

// A caption that is only known later is kept on its control by squeezing.
void FitCaption(const GameObject& object, const HintMap& hints) {
    const auto* control = object.GetComponent<SpriteControl>();
    auto* caption = control ? object.FindOptional<SpriteText>("Text") : nullptr;
    if (!caption || caption->maxWidth > 0 || (!control->hasOwnSize && !caption->Text().empty())) return;
    const auto found = hints.find(&caption->Object());
    if (found == hints.end() || !found->second.placed)
        caption->maxWidth = std::abs(control->width) - 2 * kCaptionMargin;
}

// A sprite that comes before its siblings and is larger than each of them, or lies under a placed one, is their frame.
bool IsFrame(const Block& block, std::span<const Block> later) {
    const Sprite* sprite = PlainSprite(*block.object);
    if (!sprite || !sprite->hasOwnSize || later.empty()) return false;
    const auto liesOnIt = [&](const Block& other) { return other.placed && block.room.Contains(other.room.Center()); };
    const auto isSmaller = [&](const Block& other) {
        return Fits(other.room.Size() + Vector2{1, 1}, block.room.Size());
    };
    return std::ranges::any_of(later, liesOnIt) || std::ranges::all_of(later, isSmaller);
}

std::optional<Block> LayOut(GameObject& object, HintMap& allHints) {
    const Hints hints = allHints[&object];
    const bool isFree = hints.arrangement == Arrangement::Flow;
    FitCaption(object, allHints);

    std::vector<Block> children;
    for (GameObject* child : object.Children()) {
        if (auto block = LayOut(*child, allHints)) children.push_back(*block);
    }
    std::vector<Block> placed, loose, frames;
    for (size_t i = 0; i < children.size(); ++i) {
        const Block& child = children[i];
        const Hints& own = allHints[child.object];
        if (own.placed || (isFree && child.placed)) {
            placed.push_back(child);
        } else if (own.behind || (isFree && loose.empty() && IsFrame(child, std::span(children).subspan(i + 1)))) {
            frames.push_back(child);
        } else {
            loose.push_back(child);
        }
    }

    // A lone child is in nobody's way and keeps its origin, which the code may rely on.
    auto* sprite = object.GetComponent<Sprite>();
    if (!loose.empty() && (loose.size() > 1 || !isFree)) {
        const Vector2 frame = sprite && sprite->hasOwnSize ? sprite->Size() : kRoom;
        Arrange(loose, hints, frames.empty() || allHints[frames[0].object].behind ? frame : frames[0].room.Size());
        if (!object.Parent()) ShrinkToScreen(loose);
    }
    if (!loose.empty() && isFree && !object.GetComponent<SpriteControl>()) Avoid(loose, placed, hints.gap);

    const bool isFolder = loose.empty() && !placed.empty() && !hints.used && !OwnRoom(object);
    loose.insert(loose.end(), placed.begin(), placed.end());
    std::optional<Rect> room = RoomOf(loose);
    if (room) {
        Wrap(sprite, *room, object.GetComponent<Control>() ? kCaptionMargin : hints.pad);
        for (const Block& frame : frames) Wrap(frame.object->GetComponent<Sprite>(), *room, hints.pad);
    }
    for (const Block& frame : frames) {
        if (const auto own = OwnRoom(*frame.object)) Grow(room, RectIn(&object, *frame.object, *own));
    }

    // What a list or a scroll view holds is cut off at its window, and a cover takes no room.
    if (object.GetComponent<Scroller>()) room.reset();
    const bool isCover = sprite && Fits(kCover, sprite->Size());
    if (const auto own = OwnRoom(object); own && !isCover) Grow(room, *own);
    if (!room || object.GetComponent<ScreenPlacement>()) return std::nullopt;
    // An object that only groups placed ones is placed through them.
    return Block{&object, RectIn(object.Parent(), object, *room), hints.placed || isFolder || isCover};
}

void NoteAllPlaced(const GameObject& parent, HintMap& hints) {
    for (const GameObject* child : parent.Children()) {
        hints[child].placed = true;
        NoteAllPlaced(*child, hints);
    }
}

}  // namespace

bool TemplateLayout::ReadWord(const TemplateWord& word, const GameObject& object) {
    Hints& hints = hints_[&object];
    if (word.Is("row") || word.Is("column") || word.Is("stack")) {
        hints.arrangement = word.Is("row")      ? Arrangement::Row
                            : word.Is("column") ? Arrangement::Column
                                                : Arrangement::Stack;
    } else if (word.key == "grid") {
        hints.arrangement = Arrangement::Grid;
        ReadValue(word.value, hints.columns);
        if (hints.columns < 1) throw FormatError("a grid needs at least one column");
    } else if (word.key == "gap" || word.key == "pad") {
        ReadValue(word.value, word.key == "gap" ? hints.gap : hints.pad);
    } else if (word.Is("behind")) {
        hints.behind = true;
    } else {
        return false;
    }
    return true;
}

void TemplateLayout::NotePlaced(const GameObject& object) {
    hints_[&object].placed = true;
}

void TemplateLayout::NoteUse(const GameObject& object) {
    hints_[&object].used = true;
    NoteAllPlaced(object, hints_);
}

void TemplateLayout::Apply(GameObject& root) {
    for (const LayoutRect* rect : root.GetComponentsInChildren<LayoutRect>(Inactive::Included)) {
        if (rect->ParentRect()) NotePlaced(rect->Object());
    }
    LayOut(root, hints_);
}

}  // namespace gh
