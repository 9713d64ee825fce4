#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/controls/ListItem.h"
#include "engine/controls/ScrollMotion.h"
#include "engine/controls/Scroller.h"

namespace gh {

class ListButton;
class Template;

enum class ListOrientation { Horizontal, Vertical };
enum class ListDirection { Forward, Reverse };    // Forward is from the top, or from the left.
enum class ListAlignment { Start, Center, End };  // Across the axis; Start is left, or top.
enum class RemovedRow { Keep, Destroy };
enum class RowMotion { AtOnce, Eased };

// Rows one after another under the child "Mover", seen through a window around its object. Rows wholly outside the
// window are switched off.
//
//     Goods   list 600x400 spacing=8
//     Areas   list 1280x720 orientation=horizontal snap
class ScrollList : public Scroller {
public:
    // --- Settings. Those of the layout show with the next LayOut.

    ListOrientation orientation = ListOrientation::Vertical;
    ListDirection direction = ListDirection::Forward;
    ListAlignment alignment = ListAlignment::Center;
    float itemSpacing = 0;
    bool hasOwnSize = false;  // The template or code gave the viewable area; otherwise the automatic layout may.
    bool touchScroll = true;
    bool clipContents = true;
    bool snap = false;                   // It comes to rest with a row at the start of the window.
    bool blockInputWhileEasing = false;  // For the list and the controls of its rows.
    Easing easing = Easing::OutQuart;    // Of snapping, and of rows that make room.
    float easingSeconds = 0.4f;
    Ref<ScrollList> outerList;  // Gets the drags across the axis; by default the list that holds this one.

    // Called on the target when a row that is a button is tapped.
    Ref<GameObject> methodTarget;
    std::string methodToInvokeOnSelect;

    // The game makes and measures the indicator (UIManager::updateIndicator) and moves it from onScroll.
    bool customIndicator = false;
    Ref<GameObject> indicator;
    float indicatorThickness = 12;
    Vector2 indicatorOffset;
    Vector2 knobSize{12, 40};

    Handlers<ScrollList&> onScroll;  // Each time its position is set, by whomever.
    Handlers<ScrollList&> onDrag;    // Each time a touch has moved it, also while it runs out.
    Handlers<ListItem&> onSnap;      // When it has come to rest at a row.

    Vector2 ViewableArea() const { return viewableArea_; }
    void SetViewableArea(Vector2 size);

    // --- Rows

    int Count() const { return static_cast<int>(slots_.size()); }
    ListItem* Item(int index) const;  // None for an index that it does not have.
    std::vector<ListItem*> Items() const;
    int IndexOf(const ListItem* item) const;  // Or -1.
    GameObject& Mover() const { return *mover_; }

    // The row leaves its old list or parent and keeps its local scale.
    void Append(ListItem& item, RowMotion motion = RowMotion::AtOnce);
    ListItem& Append(GameObject& row, RowMotion motion = RowMotion::AtOnce);  // Makes it a container if it is no row.
    ListItem* AppendNew(const Template* row, RowMotion motion = RowMotion::AtOnce);  // None without a template.

    // A row that is kept stays where and as it is, clipping included; one that is destroyed is out of the way at once.
    void Remove(ListItem& item, RemovedRow fate, RowMotion motion = RowMotion::AtOnce);
    void RemoveAt(int index, RemovedRow fate, RowMotion motion = RowMotion::AtOnce);
    void Clear(RemovedRow fate);

    void LayOut();        // After sizes or settings have changed. What is in the window stays there.
    void UpdateCamera();  // Lays out and clips all rows; harmless at any time.

    ListButton* SelectedItem() const;
    void Select(ListButton& item);

    // --- Position: 0 shows the start and 1 the end. Code may set any other.

    float ScrollPosition() const { return position_; }
    void SetScrollPosition(float position);
    void ScrollTo(float position, float seconds, Easing curve = Easing::OutQuart);
    // The row comes to the start of the window, as far as the list can scroll.
    void ScrollToItem(int index, float seconds, Easing curve = Easing::OutQuart);
    void ScrollToItem(const ListItem& item, float seconds, Easing curve = Easing::OutQuart);
    bool IsEasing() const { return glide_.has_value(); }
    float Destination() const { return glide_ ? glide_->to : position_; }  // Where code has sent it.
    ListItem* SnappedItem() const;  // The row that it rests at or is on its way to.

    float ContentLength() const { return contentLength_; }
    float UnviewableLength() const;        // 0 when all fits.
    std::optional<Rect> ClipRect() const;  // In the world, within that of the list around it.

    // --- For the engine

    bool IsBlockingInput() const { return blockInputWhileEasing && IsEasing(); }
    Scroller* Outer() const override;
    Rect Window() const override { return Rect::Around({}, viewableArea_); }
    bool FollowsTouches() const override;
    bool MovesAlong(Vector2 way) const override;
    Overhang ContentOverhang() const override;
    void StopMovement() override { motion_.Stop(); }
    void BeginDrag() override;
    void Drag(Vector2 step) override;
    void EndDrag() override;
    void Shift(Vector2 step) override;

    void OnAdded() override;
    void Update() override;
    void LateUpdate() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    friend class ListItem;

    // Lengths run along the axis, from the start of the content.
    struct Slot {
        Ref<ListItem> item;
        float start = 0, length = 0;
        float displacement = 0;  // Where it stood before rows made room.
    };
    struct Glide {
        float from = 0, to = 0, seconds = 0, elapsed = 0;
        Easing curve = Easing::Linear;
    };

    Vector2 Axis() const;
    float WindowLength() const;
    float Travel() const { return contentLength_ - WindowLength(); }
    float Offset() const { return position_ * travel_; }
    float DrawnStart(const Slot& slot) const;

    void TakeOut(ListItem& item, RemovedRow fate);
    void Forget(const ListItem& item);
    void Arrange(size_t firstSlot, RowMotion motion);
    void CatchUp();
    void PlaceRow(const Slot& slot);
    void KeepView();
    void ShowWindow();

    void MoveTo(float position);
    void MoveByTouch(float offset);
    void StartGlide(const Glide& glide);
    void StepGlide();
    void StepRowMotion();
    int IndexNearest(float offset) const;

    Vector2 viewableArea_{600, 400};
    Ref<GameObject> mover_;
    std::vector<Slot> slots_;
    float contentLength_ = 0;
    float travel_ = 0;  // As of the last layout; negative when all fits.
    float position_ = 0;
    float rowMotionShare_ = 1;  // Of its time.
    bool rowsChanged_ = false;  // One has gone or changed its size since the rows were placed.
    std::optional<Rect> lastClip_;

    ScrollMotion motion_;
    std::optional<Glide> glide_;
    bool isCoasting_ = false;
    Ref<ListItem> snapped_;
    Ref<ListButton> selected_;
};

}  // namespace gh
