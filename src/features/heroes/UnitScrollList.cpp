#include "features/heroes/UnitScrollList.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "features/heroes/UnitsItem.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/UnitInfoDetailPopupState.h"
#include "features/items/Inventory.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"
#include "ui/icons/IconListImpl.h"

namespace gh {

template class IconList<QFUnitInstance, UnitIconInfo>;

namespace {

const TemplateComponent<UnitScrollList> registered("UnitScrollList");

HeroPubUIPopupState* OpenHeroHall() {
    return Game::IsStackedSubGameState(HeroPubUIPopupState::kId) ? &Game::Popup<HeroPubUIPopupState>() : nullptr;
}

}  // namespace

// --- Entries and rows

int UnitScrollList::SlotCount() const {
    return Inventory::Of(SlotExpandType::UnitSlot).Slots();
}

void UnitScrollList::FillRow(IconRow& row, int index) {
    if (auto* heroes = dynamic_cast<UnitsItem*>(&row))
        heroes->UpdateItem(m_infoList, index, ColumnCount, {this, &UnitScrollList::OnSlotButton});
}

UnitIcon* UnitScrollList::FindUnitIconByUnitID(int64_t id) const {
    return FindInRows<UnitsItem>([id](const UnitsItem& row) { return row.GetUnitByID(id); });
}

void UnitScrollList::UpdateFilterToInstance(const QFUnitInstance* hero, const Callback& callback) {
    if (UnitIconInfo* entry = EntryOf(hero)) callback(*entry);
}

void UnitScrollList::SetPosition(const QFUnitInstance* hero) {
    if (!hero) return;
    const int row = std::max(GetIndex(hero), 0) / ColumnCount, rows = Capacity() / ColumnCount + 1;
    scrollList().SetScrollPosition2(scrollList().ItemTotalScale() * static_cast<float>(row) / static_cast<float>(rows));
}

void UnitScrollList::SpritesHide(const GameObject& object, bool hide) {
    object.ForEachInChildren<Sprite>([hide](Sprite& sprite) { sprite.hidden = hide; });
}

// --- The player's finger

void UnitScrollList::OnSlotButton(const POINTER_INFO& pointer) {
    const auto entry = EntryUnder(pointer);
    if (!entry) return;
    if (pointer.event == PointerEvent::PRESS) m_pressUnit = entry->m_unit;
    if (!press_.Follow(pointer) || m_iconInfoTapDel.IsEmpty()) return;
    if (entry->bAdd)
        OnAddSlotButton();
    else
        TapIcon(entry->m_unit.get());
}

void UnitScrollList::Update() {
    IconList::Update();
    if (EnabledLongPress && m_pressUnit && press_.Advance())
        UnitInfoDetailPopupState::OnOpen(std::exchange(m_pressUnit, nullptr), {});
}

void UnitScrollList::OnAddSlotButton() {
    const HeroPubUIPopupState* hall = OpenHeroHall();
    if (TutorialManager::PlayingProcess(TutorialType::PartyManagement) ||
        (hall && (hall->IsMiniPopupOn() || hall->IsEquipAndSaleModeOn())))
        return;
    if (!Inventory::Of(SlotExpandType::UnitSlot).CanGrow())
        return GameUI::ToastPopupMessegeWithTextID("Common_SlotIsMax");
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot, OnAddSlotExcute);
}

void UnitScrollList::OnAddSlotExcute() {
    if (HeroPubUIPopupState* hall = OpenHeroHall()) hall->SetUnitRefleshImmediately();
}

// --- Its life

void UnitScrollList::Clear(bool refresh) {
    IconList::Clear(refresh);
    press_.End();
    m_pressUnit = nullptr;
}

void UnitScrollList::End() {
    IconList::End();
    StopDelegateRoutine();
}

void UnitScrollList::Fields(FieldList& field) {
    IconList::Fields(field);
    field("EnabledLongPress", EnabledLongPress);
}

}  // namespace gh
