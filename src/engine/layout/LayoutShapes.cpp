/*
 * Measures the room that an object's components ask for and gives them a size in return. Of takes
 * the first that applies of a Fitted component, a scroll list, a sprite and a label, and otherwise
 * measures the renderers and the LayoutRect. Resize hands a size to components of these kinds, and
 * SpanOfTree joins the results of Of over an object and those below it.
 */
#include "engine/layout/LayoutShapes.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/Area.h"
#include "engine/controls/LayoutRect.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "engine/view/BoxCollider.h"

namespace gh::LayoutShapes {
namespace {

using enum LayoutShape::Kind;

constexpr float kUnknownTextLetters = 6;
constexpr int kUnknownTextLines = 3;

// Such a sprite is there to lie behind or over everything.
bool IsScreenSized(const LayoutShape& shape) {
    return shape.kind == Panel && shape.size.x >= 1280 && shape.size.y >= 720;
}

Vector2 SideOf(Anchor anchor) {
    return AnchorPoint(anchor, {2, 2});
}

// The span lies evenly around the origin, so the farther side counts twice: an area from -10 to 30
// needs a span of 60, not 40. It can grow but not shrink.
void Cover(Vector2& span, const Rect& area) {
    if (area.IsEmpty()) return;
    span = {std::max({span.x, -2 * area.x, 2 * area.Max().x}), std::max({span.y, -2 * area.y, 2 * area.Max().y})};
}

// Code and translation fill most labels in later, so these keep room for a word, or for their maximum width.
LayoutShape ShapeOfLabel(const SpriteText& label) {
    const bool isKnown = !label.Text().empty() && label.localizedTextKey.empty();
    const float guess = isKnown ? label.TotalWidth() : label.characterSize * kUnknownTextLetters;
    const int ownLines = isKnown ? label.DisplayLineCount() : label.multiline ? kUnknownTextLines : 1;
    // A set maximum of lines is reserved in full, even for a shorter text. Without limits, an
    // unknown multiline label of character size 20 and line spacing 1 gets a width of 120 and a
    // height of 20 * (1 + 2) = 60.
    const int lines = label.maxLineCount > 0 ? label.maxLineCount : ownLines;
    const float height = label.characterSize * (1 + label.lineSpacing * static_cast<float>(lines - 1));
    return {Label, {label.maxWidth > 0 ? label.maxWidth : guess, height}, label.maxWidth > 0, SideOf(label.anchor)};
}

}  // namespace

LayoutShape Of(const GameObject& object) {
    if (const auto* fitted = object.GetComponent<Fitted>()) return fitted->Shape();
    const auto* sprite = object.GetComponent<Sprite>();
    // The list comes before the sprite, because its window and not the picture gives the size.
    if (const auto* list = object.GetComponent<ScrollList>())
        return {sprite ? Panel : Other, list->ViewableArea(), true};
    if (sprite) {
        return {Panel, {std::abs(sprite->width), std::abs(sprite->height)}, sprite->hasOwnSize, SideOf(sprite->anchor)};
    }
    if (const auto* label = object.GetComponent<SpriteText>()) return ShapeOfLabel(*label);

    Vector2 span;
    for (const Renderer* renderer : object.GetComponents<Renderer>()) Cover(span, Flat(renderer->LocalBounds()));
    if (const auto* rect = object.GetComponent<LayoutRect>()) Cover(span, rect->Extents());
    return {span == Vector2{} ? None : Other, span, object.GetComponent<Scroller>() != nullptr};
}

void Resize(GameObject& object, Vector2 size) {
    if (auto* fitted = object.GetComponent<Fitted>()) return fitted->FitInto(size);
    if (auto* list = object.GetComponent<ScrollList>()) list->SetViewableArea(size);
    if (auto* view = object.GetComponent<ScrollView>()) view->View().SetSize(size);
    if (auto* sprite = object.GetComponent<Sprite>()) {
        // Of reports sizes without their sign; here the sign returns, so a mirrored sprite stays
        // mirrored.
        sprite->SetSize(std::copysign(size.x, sprite->width), std::copysign(size.y, sprite->height));
    }
    if (auto* label = object.GetComponent<SpriteText>()) {
        label->maxWidth = size.x;
        if (label->multiline) label->maxHeight = size.y;
    }
    // A touch area that was given no size has that of a unit cube.
    if (auto* area = object.GetComponent<BoxCollider>(); area && area->Size() == Vector3::One()) {
        area->SetSize({size.x, size.y, 0});
    }
}

Vector2 SpanOfTree(const GameObject& object) {
    const LayoutShape own = Of(object);
    Vector2 span;
    // An anchor of 1 on x with a width of 100 puts the middle at -50, so the area runs from -100
    // to 0 and the origin lies on its right side.
    const Rect area = Rect::Around({-own.anchor.x * own.size.x / 2, -own.anchor.y * own.size.y / 2}, own.size);
    if (!IsScreenSized(own)) Cover(span, area);
    if (object.GetComponent<Scroller>()) return span;  // What it holds is cut off at its window.
    for (const GameObject* child : object.Children()) {
        if (const Vector2 below = SpanOfTree(*child); below != Vector2{}) {
            Cover(span, RectIn(&object, *child, Rect::Around({}, below)));
        }
    }
    return span;
}

}  // namespace gh::LayoutShapes
