#pragma once

#include <functional>
#include <limits>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/controls/Control.h"
#include "ui/widgets/UIInfinityScrollItem.h"

namespace gh {

// A vertical list of any length that needs no scroll view. It keeps two rows more than fit its window under the child
// "Mover", and gives a row that has left at one end the next entry at the other. No screen has one at present: a new
// list is a RecordList.
//
//     Ranks   at=0,0 UIInfinityScrollList viewArea=600x400 itemSize=600x90 itemSpacing=10 maxItemCount=4
class UIInfinityScrollList : public Component, public Control {
public:
    using Component::Object;
    using Entries = std::vector<UIInfinityScrollItem::Entry>;
    enum class ORIENTATION { VERTICAL };

    static constexpr std::string_view moverName = "Mover";

    float dragThreshold = std::numeric_limits<float>::quiet_NaN();  // In pixels; by default the tap distance.
    ORIENTATION orientation = ORIENTATION::VERTICAL;
    Vector2 viewArea, itemSize;
    float itemSpacing = 0;
    int maxItemCount = 0;  // The rows that fit the window. With fewer entries the list does not move.
    bool isClipping = true;
    Easing positionEasing = Easing::OutQuart;  // Of the way back from beyond an end.
    float positionEaseDuration = 0.4f;

    // --- Entries. Without any, the rows stay as they are and the empty callback runs.
    // Makes the rows as copies of an object with a UIInfinityScrollItem, in place of earlier ones; as a routine, one a
    // frame.
    void Init(const GameObject& itemObj, Entries dataArray, bool isCoroutine = false);
    void UpdateScroll(Entries dataArray);  // Into the rows that it has, at the same relative position.
    void SetEmptyCallback(std::function<void()> callback) { onEmptyCallback = std::move(callback); }

    bool IsInit() const { return !itemOrder.empty(); }
    int MaxItemCount() const { return maxItemCount + 2; }                                // The number of its rows.
    const std::vector<Ref<UIInfinityScrollItem>>& GetList() const { return itemOrder; }  // From the top down.

    // --- Position: 0 shows the first entries and 1 the last.
    float ScrollPosition() const { return scroll_pos; }
    void ScrollPositionImmeditely(float scrollPos);

    // --- Touches, also those on the buttons of its rows
    bool IsBeyondTap(const POINTER_INFO& pointer) const;  // It has left the drag threshold,
    POINTER_INFO JudgeTap(POINTER_INFO pointer) const;    // and so is no tap.
    void OnInput(const POINTER_INFO& pointer) override;
    void ListDragged(const POINTER_INFO& pointer);
    void PointerReleased();

    Component& AsComponent() final { return *this; }
    void Start() override;
    void LateUpdate() override;
    void OnDestroy() override { RemoveRows(); }
    void Fields(FieldList& field) override;

private:
    static constexpr float scroll_start_pos = 0;

    float Pitch() const { return itemSize.y + itemSpacing; }
    float RowY(int realIndex) const;
    int EntryCount() const { return static_cast<int>(dataList.size()); }
    float scroll_end_pos() const;
    bool isDrag() const;
    bool HasAllRows() const;

    bool TakeEntries(Entries dataArray);
    bool AddRow(const GameObject& itemObj);
    Routine AddRowsOneByOne(Ref<const GameObject> itemObj);
    void RemoveRows();
    void ChangeItemData(UIInfinityScrollItem& row, int realIndex, bool isUpdateUI);
    void MoveScrollUpdate(bool isUpdateUI);
    void EaseTo(float moverY);

    std::function<void()> onEmptyCallback;
    Entries dataList;
    std::vector<Ref<UIInfinityScrollItem>> itemOrder;
    int start_real_index = -1;  // The entry of the top row.
    float scroll_pos = 0;
    Ref<GameObject> mover;
    bool isStarted = false;
    RoutineHandle createCoroutine;
};

}  // namespace gh
