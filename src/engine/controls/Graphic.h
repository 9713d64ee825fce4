#pragma once

#include <optional>

#include "engine/view/Anchor.h"
#include "engine/view/Renderer.h"

namespace gh {

class ScrollList;

// What sprites and texts have in common.
class Graphic : public Renderer {
public:
    Color color;
    bool hidden = false;  // Not drawn, though its object stays active.
    Anchor anchor = Anchor::MiddleCenter;
    int drawLayer = 0;  // Its place among the sprites of a batch.

    bool IsShown() const { return !hidden && IsRendered(); }

    // The part of the world outside which it is cut off. Its list, if it has one, is asked each time.
    std::optional<Rect> ClipRect() const;
    void SetClipRect(const Rect& world);
    void ClipTo(ScrollList& list);
    void Unclip();
    // What its clipping and the masks above it leave.
    std::optional<Rect> VisibleArea() const;

    Color& MainColor() override { return color; }
    void Fields(FieldList& field) override;

private:
    std::optional<Rect> clipRect_;
    Ref<ScrollList> clippingList_;
};

}  // namespace gh
