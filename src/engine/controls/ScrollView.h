#pragma once

#include <array>

#include "engine/controls/LayoutRect.h"
#include "engine/controls/ScrollMotion.h"
#include "engine/controls/Scroller.h"

namespace gh {

enum class ScrollMovement { Unrestricted, Elastic, Clamped };

// A masked rectangle in which a finger moves a content rectangle. Code places the content directly; a place past the
// ends is drawn back from the next frame on, and content smaller than the view rests at its upper left.
//
//     Heroes      scrollview 600x400 content=Content
//       Content   rect 600x0 anchor=upper-center pivot=upper-center
class ScrollView : public Scroller {
public:
    Ref<LayoutRect> content;
    bool horizontal = false, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;

    LayoutRect& View() const { return *view_; }

    Rect Window() const override { return View().Extents(); }
    bool FollowsTouches() const override;
    bool MovesAlong(Vector2 way) const override;
    Overhang ContentOverhang() const override;
    void StopMovement() override;
    void BeginDrag() override;
    void Drag(Vector2 step) override;
    void EndDrag() override { isHeld_ = false; }
    void Shift(Vector2 step) override;

    void OnAdded() override;
    void Update() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    // One axis as an offset that grows towards the content's right, or its bottom.
    struct Track {
        ScrollMotion& motion;
        float offset, limit, window, step;
    };

    template <class NewOffset>
    void MoveContent(Vector2 step, NewOffset&& newOffset);

    Ref<LayoutRect> view_;
    std::array<ScrollMotion, 2> motions_;
    Vector3 lastPlace_;
    bool isHeld_ = false;
};

}  // namespace gh
