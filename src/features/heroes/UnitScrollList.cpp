#include "features/heroes/UnitScrollList.h"

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "features/heroes/UnitIcon.h"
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

struct HeroSlot : ScreenComponent<> {
    void Show(const std::shared_ptr<UnitIconInfo>& entry) {
        auto& icon = Get<UnitIcon>("UnitIcon");
        icon.SetSlotSize(Object().localScale.x);  // It forgets it while it is empty.
        icon.UpdateUI(*entry);
    }
    void Clear() {
        Get<UnitIcon>("UnitIcon").Clear();
        Get<UnitIcon>("UnitIcon").ReleaseObject();
    }
};

HeroPubUIPopupState* OpenHeroHall() {
    return Game::IsStackedSubGameState(HeroPubUIPopupState::kId) ? &Game::Popup<HeroPubUIPopupState>() : nullptr;
}

}  // namespace

// --- Entries and rows

int UnitScrollList::SlotCount() const {
    return Inventory::Of(SlotExpandType::UnitSlot).Slots();
}

void UnitScrollList::DrawEntries() {
    auto& slots = ObjectPart(Object()).Records<HeroSlot>("");
    slots.OnInput("", [this](const auto& entry, const POINTER_INFO& pointer) { OnSlotButton(*entry, pointer); });
    slots.Renew(m_infoList);
}

UnitIcon* UnitScrollList::FindUnitIconByUnitID(int64_t id) const {
    const GameObject* slot = SlotOf(id);
    return slot ? &slot->Get<UnitIcon>("UnitIcon") : nullptr;
}

void UnitScrollList::UpdateFilterToInstance(const QFUnitInstance* hero, const Callback& callback) {
    if (UnitIconInfo* entry = EntryOf(hero)) callback(*entry);
}

void UnitScrollList::SetPosition(const QFUnitInstance* hero) {
    if (!hero) return;
    scrollList().ScrollTo(GetIndex(hero));
}

void UnitScrollList::SpritesHide(const GameObject& object, bool hide) {
    object.ForEachInChildren<Sprite>([hide](Sprite& sprite) { sprite.hidden = hide; });
}

// --- The player's finger

void UnitScrollList::OnSlotButton(const UnitIconInfo& entry, const POINTER_INFO& pointer) {
    if (pointer.event == PointerEvent::PRESS) m_pressUnit = entry.m_unit;
    if (!press_.Follow(pointer) || m_iconInfoTapDel.IsEmpty()) return;
    if (entry.bAdd)
        OnAddSlotButton();
    else
        TapIcon(entry.m_unit.get());
}

void UnitScrollList::Update() {
    IconList::Update();
    if (!EnabledLongPress || !m_pressUnit || !press_.Advance()) return;
    const auto hero = std::exchange(m_pressUnit, nullptr);
    // One without stars only stands for its kind.
    UnitInfoDetailPopupState::OnOpen(hero->quality_now > 0 ? hero : HeroOfKind(hero->rsc_id), {});
}

void UnitScrollList::OnAddSlotButton() {
    const HeroPubUIPopupState* hall = OpenHeroHall();
    if (TutorialManager::PlayingProcess(TutorialType::PartyManagement) ||
        (hall && (hall->IsMiniPopupOn() || hall->IsEquipAndSaleModeOn())))
        return;
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot, OnAddSlotExcute);
}

void UnitScrollList::RenewUnitList(std::shared_ptr<UnitList> list) {
    if (IsbSameList(*list)) return;
    Clear(false);
    SetUnitList(std::move(list));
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
