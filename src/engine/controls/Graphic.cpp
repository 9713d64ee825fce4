/*
 * Holds at most one source of clipping for a sprite or text: a fixed world rectangle, or a scroll
 * list whose window is looked up on each query. Setting either source drops the other, so an old
 * rectangle cannot come back when a list goes away. VisibleArea then narrows the result by the
 * masks above.
 */
#include "engine/controls/Graphic.h"

#include "engine/controls/Area.h"
#include "engine/controls/Mask.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/FieldList.h"

namespace gh {

std::optional<Rect> Graphic::ClipRect() const {
    return clippingList_ ? clippingList_->ClipRect() : clipRect_;
}

void Graphic::SetClipRect(const Rect& world) {
    clippingList_ = nullptr;
    clipRect_ = world;
}

void Graphic::ClipTo(ScrollList& list) {
    clippingList_ = list;
    clipRect_.reset();
}

void Graphic::Unclip() {
    clippingList_ = nullptr;
    clipRect_.reset();
}

std::optional<Rect> Graphic::VisibleArea() const {
    return Overlap(ClipRect(), Mask::Above(Object()));
}

void Graphic::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("color", color);
    field("hidden", hidden);
    field("anchor", anchor, kAnchorWords);
    field("drawLayer", drawLayer);
}

}  // namespace gh
