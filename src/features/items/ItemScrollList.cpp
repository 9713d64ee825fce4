#include "features/items/ItemScrollList.h"

#include "app/Game.h"
#include "data/QFElementSO.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/Inventory.h"
#include "features/items/ItemIcon.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/runes/QFRuneInstance.h"
#include "ui/icons/IconListImpl.h"

namespace gh {

template class IconList<QFElementSO, ItemIconInfo>;

namespace {

const TemplateComponent<ItemScrollList> registered("ItemScrollList");

bool HasRarityFrame(const QFElementSO* item) {
    return dynamic_cast<const QFEquipmentInstance*>(item) || dynamic_cast<const QFRuneInstance*>(item);
}

struct ItemSlot : ScreenComponent<> {
    void Show(const std::shared_ptr<ItemIconInfo>& entry) {
        constexpr float kCardSize = 123;
        auto& icon = Get<ItemIcon>("Icon");
        icon.UpdateUI(*entry);
        if (dynamic_cast<const QFCardInstance*>(entry->m_item.get()))
            icon.SetSize(kCardSize, kCardSize);
        else
            Get("Slot").localPosition.z = HasRarityFrame(entry->m_item.get()) ? -2.f : 0.f;
    }
    void Clear() {
        Get<ItemIcon>("Icon").Clear();
        Get<ItemIcon>("Icon").ReleaseObject();
    }
};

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

void ItemScrollList::DrawEntries() {
    auto& slots = ObjectPart(Object()).Records<ItemSlot>("");
    slots.OnTap("Slot", [this](const auto& entry) { OnSlotButton(*entry); }, {});
    slots.Renew(m_infoList);
}

ItemIcon* ItemScrollList::FindItemIconByItemID(int64_t id) const {
    const GameObject* slot = SlotOf(id);
    return slot ? &slot->Get<ItemIcon>("Icon") : nullptr;
}

// Its row comes to the middle of the view.
void ItemScrollList::SetPosition(const QFElementSO* item) {
    if (!item) return;
    RecordView& list = scrollList();
    list.ScrollTo(GetIndex(item));
    list.SetScrollPosition2(list.ScrollPosition2() - list.View().Size().y / 2);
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

void ItemScrollList::OnSlotButton(const ItemIconInfo& entry) {
    if (entry.bAdd)
        OnAddSlotButton();
    else
        TapIcon(entry.m_item.get());
}

void ItemScrollList::OnAddSlotButton() {
    if (Game::IsStackedSubGameState(HeroPubUIPopupState::kId) &&
        Game::Popup<HeroPubUIPopupState>().IsEquipAndSaleModeOn())
        return;
    PrevScrollPosition = scrollList().ScrollPosition2();
    SlotExpandPopupState::OpenPopup(InventoryKind(), [list = Ref<ItemScrollList>(this)] {
        if (list) list->OnAddSlotExcute();
    });
}

void ItemScrollList::OnAddSlotExcute() {
    if (PrevScrollPosition > 0) scrollList().SetScrollPosition2(std::exchange(PrevScrollPosition, -1));
}

}  // namespace gh
