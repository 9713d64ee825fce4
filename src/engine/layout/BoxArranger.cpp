#include "engine/layout/BoxArranger.h"

#include <algorithm>
#include <span>
#include <vector>

#include "engine/controls/LayoutRect.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/controls/Scroller.h"
#include "engine/controls/SpriteControl.h"
#include "engine/layout/LayoutBox.h"
#include "engine/layout/LayoutShapes.h"

namespace gh {
namespace {

using Arrangement = LayoutBox::Arrangement;
using Role = LayoutBox::Role;
using ShapeKind = LayoutShape::Kind;
using Axis = float Vector2::*;
using Boxes = std::vector<LayoutBox*>;

constexpr Axis kAxes[] = {&Vector2::x, &Vector2::y};
constexpr Vector2 kNarrowestScreen{1428, 960};
constexpr Vector2 kScreenSized{1280, 720};  // Such a sprite is there to lie behind or over everything.
constexpr Vector2 kCaptionPad{12, 0};

LayoutShape ShapeOf(const LayoutBox& box) {
    return box.object ? LayoutShapes::Of(*box.object) : LayoutShape{};
}

bool IsControl(const LayoutBox& box) {
    return box.object && box.object->GetComponent<SpriteControl>();
}

Vector2 PadOf(const LayoutBox& box) {
    return box.pad.value_or(IsControl(box) ? kCaptionPad : Vector2{});
}

const std::optional<float>& GivenLength(const LayoutBox& box, Axis axis) {
    return axis == &Vector2::x ? box.width : box.height;
}

bool IsPlaced(const LayoutBox* box) {
    return box->role == Role::Placed;
}

bool IsStack(const LayoutBox& box) {
    return box.arrangement == Arrangement::Stack || (box.arrangement == Arrangement::Unsaid && IsControl(box));
}

// The children that it arranges. One that shows nothing and asks for no room stays at the origin.
Boxes FlowOf(const LayoutBox& box) {
    Boxes flow = box.children;
    std::erase_if(flow, [](const LayoutBox* child) {
        return child->role != Role::Flow || (child->size == Vector2{} && child->share == Vector2{});
    });
    return flow;
}

// --- Rows, columns and stacks are all grids. A track is one column or one row of cells.

struct Track {
    float length = 0, share = 0;
    float middle = 0;  // From the middle of the box.
};

size_t TrackIndex(const LayoutBox& box, size_t child, Axis axis) {
    if (IsStack(box)) return 0;
    if (box.arrangement == Arrangement::Row) return axis == &Vector2::x ? child : 0;
    const size_t columns = box.arrangement == Arrangement::Grid ? box.columns : 1;
    return axis == &Vector2::x ? child % columns : child / columns;
}

std::vector<Track> TracksOf(const LayoutBox& box, const Boxes& flow, Axis axis) {
    std::vector<Track> tracks;
    for (size_t i = 0; i < flow.size(); ++i) {
        const size_t index = TrackIndex(box, i, axis);
        Track& track = index < tracks.size() ? tracks[index] : tracks.emplace_back();
        track.length = std::max(track.length, flow[i]->size.*axis * flow[i]->Scale().*axis);
        track.share = std::max(track.share, flow[i]->share.*axis);
    }
    return tracks;
}

float LengthOf(std::span<const Track> tracks, float gap) {
    float length = tracks.empty() ? 0 : -gap;
    for (const Track& track : tracks) length += gap + track.length;
    return length;
}

// The tracks with a share divide what the others leave. While there is room for all, none gets less than it needs.
void ShareRoom(std::vector<Track>& tracks, float room, float gap) {
    const bool allFit = LengthOf(tracks, gap) <= room;
    for (;;) {
        float spare = room - LengthOf(tracks, gap), shares = 0;
        for (const Track& track : tracks) {
            if (track.share > 0) spare += track.length;
            shares += track.share;
        }
        const auto portion = [&](const Track& track) { return std::max(spare, 0.f) * track.share / shares; };
        const auto needy = std::ranges::find_if(
            tracks, [&](const Track& track) { return allFit && track.share > 0 && portion(track) < track.length; });
        if (needy != tracks.end()) {
            needy->share = 0;
            continue;
        }
        for (Track& track : tracks) {
            if (track.share > 0) track.length = portion(track);
        }
        return;
    }
}

// Columns run to the right and rows downwards.
void LineUp(std::vector<Track>& tracks, float room, float gap, float side, float direction) {
    const float length = LengthOf(tracks, gap);
    float next = side * (room - length) / 2 - direction * length / 2;
    for (Track& track : tracks) {
        track.middle = next + direction * track.length / 2;
        next += direction * (track.length + gap);
    }
}

// --- Natural sizes, from the inside out

void SettleRole(LayoutBox& box, const LayoutShape& shape) {
    if (box.role != Role::Flow || !box.object) return;
    const auto* rect = box.object->GetComponent<LayoutRect>();
    if (box.object->GetComponent<ScreenPlacement>() || (rect && rect->ParentRect())) {
        box.role = Role::Placed;
    } else if (shape.kind == ShapeKind::Panel && box.object->GetComponent<Scroller>() == nullptr &&
               shape.size.x >= kScreenSized.x && shape.size.y >= kScreenSized.y && box.children.empty()) {
        box.role = Role::Behind;
    } else if (shape.kind == ShapeKind::Label && !shape.hasOwnSize && !box.width && box.parent &&
               IsControl(*box.parent) && IsStack(*box.parent)) {
        box.share.x = 1;  // A caption stays on its control.
    }
}

// An object that only groups placed ones is placed through them, unless its parent is told to arrange it.
bool IsMereFolder(const LayoutBox& box, const LayoutShape& shape) {
    return box.role == Role::Flow && shape.kind == ShapeKind::None && !box.width && !box.height && !box.isCopy &&
           box.parent && box.parent->arrangement == Arrangement::Unsaid && std::ranges::any_of(box.children, IsPlaced);
}

// What it holds without arranging it: placed objects, or those of another template.
Vector2 SpanOfHeld(const LayoutBox& box, const LayoutShape& shape) {
    const bool holdsAny = box.isCopy || std::ranges::any_of(box.children, IsPlaced);
    return holdsAny && box.object && shape.kind != ShapeKind::Label ? LayoutShapes::SpanOfTree(*box.object) : Vector2{};
}

void Measure(LayoutBox& box) {
    const LayoutShape shape = ShapeOf(box);
    SettleRole(box, shape);
    for (LayoutBox* child : box.children) Measure(*child);

    const Boxes flow = FlowOf(box);
    if (flow.empty() && IsMereFolder(box, shape)) box.role = Role::Placed;
    const bool wraps = shape.kind == ShapeKind::Panel && !IsControl(box) && !flow.empty();
    const Vector2 held = flow.empty() ? SpanOfHeld(box, shape) : Vector2{};
    for (const Axis axis : kAxes) {
        const std::vector<Track> tracks = TracksOf(box, flow, axis);
        const float content = flow.empty() ? held.*axis : LengthOf(tracks, box.gap) + 2 * PadOf(box).*axis;
        const float natural = shape.hasOwnSize ? shape.size.*axis : std::max(content, wraps ? 0 : shape.size.*axis);
        box.size.*axis = GivenLength(box, axis).value_or(std::max(natural, box.least.*axis));

        // What shows nothing itself asks for spare room on behalf of its children.
        if (shape.kind == ShapeKind::None && !GivenLength(box, axis) && box.share.*axis == 0) {
            box.share.*axis = std::ranges::any_of(tracks, [](const Track& track) { return track.share > 0; }) ? 1 : 0;
        }
    }
}

// --- Final sizes and origins, from the outside in

float Settle(LayoutBox& box, Vector2 size);

// Puts the child at a side of a cell of its parent, and answers the depth of its foremost part.
float PutInto(LayoutBox& child, const Rect& cell, Vector2 side, float depth) {
    Vector2 size = child.size;
    const Vector2 scale = child.Scale();
    for (const Axis axis : kAxes) {
        if (child.share.*axis > 0) size.*axis = cell.Size().*axis / scale.*axis;
    }
    const float front = Settle(child, size);
    Vector2 origin;
    for (const Axis axis : kAxes) {
        const float slack = cell.Size().*axis - size.*axis * scale.*axis;
        origin.*axis = cell.Center().*axis + side.*axis * slack / 2 - child.center.*axis * scale.*axis;
    }
    child.origin = {origin.x, origin.y, child.hasDepth ? child.object->localPosition.z : depth};
    return child.origin.z + front;
}

float SettleFlow(LayoutBox& box, float depth) {
    const Boxes flow = FlowOf(box);
    const Vector2 room = box.size - PadOf(box) * 2, side = box.hold.value_or(Vector2{});
    const auto tracksAlong = [&](Axis axis, float direction) {
        std::vector<Track> tracks = TracksOf(box, flow, axis);
        ShareRoom(tracks, room.*axis, box.gap);
        LineUp(tracks, room.*axis, box.gap, side.*axis, direction);
        return tracks;
    };
    const std::vector<Track> columns = tracksAlong(&Vector2::x, 1), rows = tracksAlong(&Vector2::y, -1);
    // What is in nobody's way keeps its origin, which the code may rely on.
    const bool keepsOrigins =
        !box.hold && !IsControl(box) && box.arrangement == Arrangement::Unsaid && flow.size() == 1;

    const auto* fitted = box.object ? box.object->GetComponent<Fitted>() : nullptr;
    float front = depth;
    for (size_t i = 0; i < flow.size(); ++i) {
        const Track& column = columns[TrackIndex(box, i, &Vector2::x)];
        const Track& row = rows[TrackIndex(box, i, &Vector2::y)];
        const Vector2 share{column.length, row.length};
        const Rect cell = Rect::Around(box.center + Vector2{column.middle, row.middle},
                                       fitted ? fitted->RoomForChild(share, flow[i]->least) : share);
        front = std::min(front, PutInto(*flow[i], cell, side, depth));
        if (keepsOrigins && flow[i]->share == Vector2{}) flow[i]->origin = {0, 0, flow[i]->origin.z};
    }
    return front;
}

// A backing or a cover is as large as its parent, unless it has a size.
float Spread(LayoutBox& child, const Rect& area, float depth) {
    for (const Axis axis : kAxes) {
        if (!GivenLength(child, axis) && !ShapeOf(child).hasOwnSize) child.share.*axis = 1;
    }
    return PutInto(child, Rect::Around(area.Center(), area.Size() - child.inset.value_or(Vector2{}) * 2), {}, depth);
}

float StayAtOrigin(LayoutBox& child, float depth) {
    const float front =
        PutInto(child, Rect::Around({}, {child.size.x * child.Scale().x, child.size.y * child.Scale().y}), {}, depth);
    child.origin = {0, 0, child.origin.z};
    return front;
}

// From the back: its own panel, backings, what it arranges or is placed, what is pinned, and covers one by one.
float SettleChildren(LayoutBox& box, float depth) {
    const Rect area = Rect::Around(box.center, box.size);
    const Boxes flow = FlowOf(box);
    float front = depth;
    for (LayoutBox* child : box.children) {
        if (child->role != Role::Behind) continue;
        front = std::min(front, Spread(*child, area, depth) - 1);
    }
    depth = front;
    front = SettleFlow(box, depth);
    for (LayoutBox* child : box.children) {
        const bool isLeftOver = child->role == Role::Flow && std::ranges::find(flow, child) == flow.end();
        if (isLeftOver || IsPlaced(child) || child->role == Role::OnEdge)
            front = std::min(front, StayAtOrigin(*child, depth));
    }
    depth = front - 1;
    for (LayoutBox* child : box.children) {
        if (child->role != Role::Pinned) continue;
        // An inset beyond the middle leads out on the other side: the room is then less than none.
        const Vector2 room = box.size - child->inset.value_or(Vector2{}) * 2, corner = box.center - room / 2;
        const Rect within{corner.x, corner.y, room.x, room.y};
        front = std::min(front, PutInto(*child, within, child->side, depth));
    }
    for (LayoutBox* child : box.children) {
        if (child->role == Role::Cover) front = std::min(front, Spread(*child, area, front - 1));
    }
    return front;
}

// Answers the depth of its foremost part.
float Settle(LayoutBox& box, Vector2 size) {
    const LayoutShape shape = ShapeOf(box);
    const bool wasAsked = box.width || box.height || box.share != Vector2{};
    const bool hasGrown = shape.kind == ShapeKind::Panel && size != shape.size;
    if (box.object && (wasAsked || hasGrown)) LayoutShapes::Resize(*box.object, size);
    box.size = size;
    box.center = {-shape.anchor.x * size.x / 2, -shape.anchor.y * size.y / 2};
    return box.children.empty() ? 0 : SettleChildren(box, shape.kind == ShapeKind::Panel ? -1 : 0);
}

// A root that was told nothing of how to arrange its children still shows them all.
void ShrinkToScreen(const LayoutBox& root) {
    if (root.arrangement != Arrangement::Unsaid || FlowOf(root).size() < 2) return;
    const float scale = std::min(kNarrowestScreen.x / root.size.x, kNarrowestScreen.y / root.size.y);
    if (scale < 1) root.object->localScale = root.object->localScale.Scaled({scale, scale, 1});
}

}  // namespace

void ArrangeBoxes(LayoutBox& root) {
    Measure(root);
    Settle(root, root.size);
    ShrinkToScreen(root);
}

}  // namespace gh
