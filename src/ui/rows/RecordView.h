#pragma once

#include <vector>

#include "engine/controls/ScrollView.h"
#include "engine/layout/Fitted.h"
#include "ui/icons/IPoolingObject.h"

namespace gh {

// A window on any number of records, drawn by a few copies of its child "Row". Rows that fit stand side by side, and
// those that leave at one end come back at the other. A child "Empty" shows while there are no records.
// Rows that are "wide minw=400" share the width with as many others as fit beside them.
//
//     Goods     .records
//       Row     .listrow
//       Empty   .hint key=Common_EmptyList
//
// RecordList says what the rows show.
class RecordView : public ScrollView, public Fitted, public IPoolingObject {
public:
    class Source {
    public:
        virtual void OnNewRow(GameObject& row) = 0;
        virtual void ShowRow(GameObject& row, int index) = 0;
        virtual void ClearRow(GameObject& row) = 0;
        virtual void Forget() = 0;  // All records.

    protected:
        ~Source() = default;
    };

    float spacing = 8;
    bool centered = false;  // What does not fill a line, or the window, lies in the middle.
    int keeps = 120;        // With no more records than this, each keeps the row that was drawn when it came into view.

    void Open(Source& source, int count);  // Draws all rows anew. The view stays where it is, as far as it can.
    void Refresh();                        // The same for the records that it has.
    void ReleaseObject() override;         // Its rows let go of what they show.

    int Count() const { return count_; }
    int Lanes();                               // Rows that fit side by side.
    GameObject* RowAt(int index) const;        // None when no row shows it.
    int IndexOf(const GameObject& row) const;  // Also of an object on a row; -1 for any other.
    std::vector<GameObject*> Rows() const;     // That show a record, also those that are kept out of view.
    int FirstInView() const;                   // -1 when there is none.

    // It comes to the start of the window, as far as the list can scroll: at once, or gliding until a finger holds it.
    void ScrollTo(int index, float seconds = 0);
    float ScrollPosition2() const;  // The length that has been scrolled past.
    void SetScrollPosition2(float offset);
    bool IsScrollable() const { return horizontal || vertical; }
    void SetIsScrollable(bool scrollable);  // Also enables or disables the buttons of its rows.

    LayoutShape Shape() const override { return {LayoutShape::Kind::Other, View().Size(), true}; }
    void BeginDrag() override;
    void FitInto(Vector2 size) override { View().SetSize(size); }
    Vector2 RoomForChild(Vector2 room, Vector2 least) const override;
    void Awake() override;
    void Update() override;
    void Fields(FieldList& field) override;

private:
    struct Slot {
        Ref<GameObject> row;
        int index = -1;  // None.
    };

    void Prepare();
    float Along(Vector2 v) const { return isHorizontal_ ? v.x : v.y; }
    float Across(Vector2 v) const { return isHorizontal_ ? v.y : v.x; }
    Vector2 Pitch() const { return rowRect_.Size() + Vector2{spacing, spacing}; }
    int Lines() const { return (count_ + lanes_ - 1) / lanes_; }
    int LinesInWindow() const;
    float Length() const;
    float MostOffset() const;

    void Measure();
    void MakeSlots();
    void FillWindow();
    void ShowKept(int first, int end);
    void Fill(Slot& slot, int index);
    void Empty(Slot& slot);

    Source* source_ = nullptr;  // A component of the same object.
    Ref<GameObject> model_;
    Rect rowRect_;        // Around the row's object.
    Vector2 measuredIn_;  // The size of the view.
    int count_ = 0, lanes_ = 1;
    bool isHorizontal_ = false;
    std::vector<Slot> slots_;
    int used_ = 0;  // So many of them show records. A longer list may need fewer.
};

}  // namespace gh
