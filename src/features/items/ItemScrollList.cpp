#include "features/items/ItemScrollList.h"

#include "app/Game.h"
#include "data/QFElementSO.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/Inventory.h"
#include "features/items/ItemsItem.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "ui/GameUI.h"
#include "ui/icons/IconListImpl.h"

namespace gh {

template class IconList<QFElementSO, ItemIconInfo>;

namespace {

const TemplateComponent<ItemScrollList> registered("ItemScrollList");

}  // namespace

// --- Entries and rows

void ItemScrollList::SetItemList(ITEM_SCROLL_TYPE kind, std::shared_ptr<ItemList> list) {
    if (list && list->Capacity() > 0) m_scrollType = kind;
    Show(std::move(list));
}

void ItemScrollList::Rebuild() {
    ClearObjectPool();
    IconList::Rebuild();
}

void ItemScrollList::Clear(bool refresh) {
    IconList::Clear(refresh);
    list_->TrimExcess();
    m_iconInfoTapDel.Clear();
    m_iconInfoFilterDel.Clear();
}

void ItemScrollList::FillRow(IconRow& row, int index) {
    const bool isCards = m_scrollType == ITEM_SCROLL_TYPE::Card;
    const Vector2 slotSize = isCards ? Vector2{109, 130} : Vector2{110, 110};
    const Vector2 itemSize = isCards ? Vector2{123, 123} : slotSize;
    if (auto* items = dynamic_cast<ItemsItem*>(&row))
        items->UpdateItem(m_infoList, index, ColumnCount, {this, &ItemScrollList::OnSlotButton}, slotSize, itemSize);
}

ItemIcon* ItemScrollList::FindItemIconByItemID(int64_t id) const {
    return FindInRows<ItemsItem>([id](const ItemsItem& row) { return row.GetItemByID(id); });
}

// Its row comes to the middle of the view.
void ItemScrollList::SetPosition(const QFElementSO* item) {
    if (!item) return;
    InfiniteScroll& scroll = scrollList();
    const int row = std::max(GetIndex(item), 0) / ColumnCount, rows = std::max(Capacity() / ColumnCount, 1);
    const float total = std::max(scroll.ItemTotalScale(), 0.f);
    const float offset = total * static_cast<float>(row) / static_cast<float>(rows) - scroll.ContentSize().y / 2;
    scroll.SetScrollPosition2(std::clamp(offset, 0.f, total));
}

// --- Taps, and more slots

SlotExpandType ItemScrollList::InventoryKind() const {
    switch (m_scrollType) {
        case ITEM_SCROLL_TYPE::Equipment: return SlotExpandType::EquipmentSlot;
        case ITEM_SCROLL_TYPE::Jewel: return SlotExpandType::JewelSlot;
        case ITEM_SCROLL_TYPE::Card: return SlotExpandType::CardSlot;
        default: return SlotExpandType::RuneSlot;
    }
}

int ItemScrollList::SlotCount() const {
    return Inventory::Of(InventoryKind()).Slots();
}

void ItemScrollList::OnSlotButton(const POINTER_INFO& pointer) {
    const auto entry = pointer.IsTap() ? EntryUnder(pointer) : nullptr;
    if (!entry) return;
    if (entry->bAdd)
        OnAddSlotButton();
    else
        TapIcon(entry->m_item.get());
}

void ItemScrollList::OnAddSlotButton() {
    if (Game::IsStackedSubGameState(HeroPubUIPopupState::kId) &&
        Game::Popup<HeroPubUIPopupState>().IsEquipAndSaleModeOn())
        return;
    if (!Inventory::Of(InventoryKind()).CanGrow()) return GameUI::ToastPopupMessegeWithTextID("Common_SlotIsMax");
    PrevScrollPosition = scrollList().ScrollPosition2();
    SlotExpandPopupState::OpenPopup(InventoryKind(), [list = Ref<ItemScrollList>(this)] {
        if (list) list->OnAddSlotExcute();
    });
}

void ItemScrollList::OnAddSlotExcute() {
    if (PrevScrollPosition > 0) scrollList().SetScrollPosition2(std::exchange(PrevScrollPosition, -1));
}

}  // namespace gh
