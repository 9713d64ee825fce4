#include "ui/icons/IconGrid.h"

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/controls/LayoutRect.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/FieldList.h"
#include "ui/icons/IconRow.h"

namespace gh {
namespace {

bool ShareHeight(const LayoutRect& one, const LayoutRect& other) {
    const float rise = one.Object().Position().y - other.Object().Position().y;
    return rise + one.Bottom() < other.Top() && rise + one.Top() > other.Bottom();
}

}  // namespace

void IconGrid::Awake() {
    scrollList().SetEnabled(true);
    Object().layer = Game::modelessUILayer;
    FitColumns();
}

void IconGrid::FitColumns() {
    const auto* view = Object().GetComponentInParent<ScrollView>();
    const LayoutRect* rowRect = scrollList().m_ItemBase;
    const auto* row = rowRect ? rowRect->Object().GetComponent<IconRow>() : nullptr;
    if (!view || !row) return;
    const float gap = row->SlotPadding.x;
    ColumnCount = std::max(FloorToInt((view->View().Size().x + gap) / (row->SlotSize.x + gap)), 1);
}

InfiniteScroll& IconGrid::scrollList() const {
    return Get<InfiniteScroll>("");
}

void IconGrid::SetScrollRectLock(bool lock) {
    if (auto* view = Object().GetComponentInParent<ScrollView>()) view->SetEnabled(!lock);
}

void IconGrid::EndObjectPool() {
    scrollList().ClearList();
}

std::vector<GameObject*> IconGrid::RowObjects() const {
    std::vector<GameObject*> objects;
    for (const auto& row : scrollList().m_itemList) {
        if (row) objects.push_back(&row->Object());
    }
    return objects;
}

// --- What the scroll asks for

void IconGrid::OnPostSetupItems() {
    InfiniteScroll& scroll = scrollList();
    scroll.m_ItemCount = RowCount();
    scroll.onUpdateItem.Add(this, &IconGrid::OnUpdateItem);
    scroll.onClearItem.Add(this, &IconGrid::OnClearItem);
    if (option == ScrollOption::Hide) scroll.onMoveItem.Add(this, &IconGrid::OnMoveItem);
    if (auto* view = Object().GetComponentInParent<ScrollView>()) view->movement = ScrollMovement::Elastic;
    scroll.UpdateScroll(false);
}

void IconGrid::OnUpdateItem(int row, GameObject& rowObject) {
    constexpr int32_t kClippedQueue = 2000;
    scrollList().m_ItemCount = RowCount();
    const bool exists = row >= 0 && row < RowCount();
    rowObject.SetActive(exists);
    if (!exists) {
        if (option == ScrollOption::Hide) OnClearItem(rowObject);
        return;
    }
    auto* icons = rowObject.GetComponent<IconRow>();
    if (!icons) return;
    icons->bUsePool = option != ScrollOption::Clip;
    FillRow(*icons, row);
    if (option == ScrollOption::Clip) Util::SetRenderQueue(rowObject, kClippedQueue);
}

void IconGrid::OnClearItem(GameObject& rowObject) {
    if (auto* icons = rowObject.GetComponent<IconRow>()) icons->Clear();
}

// The scroll counts a row as outside once an edge cuts it, but the player still sees the rest of that row.
void IconGrid::OnMoveItem(GameObject& rowObject, int state) {
    const auto* view = Object().GetComponentInParent<ScrollView>();
    rowObject.SetActive(state == 0 || (view && ShareHeight(rowObject.Get<LayoutRect>(""), view->View())));
}

void IconGrid::Fields(FieldList& field) {
    field("ColumnCount", ColumnCount);
    field("IconSize", IconSize);
    field("EnabledAddSlot", EnabledAddSlot);
    field("option", option, {"normal", "clip", "hide"});
}

}  // namespace gh
