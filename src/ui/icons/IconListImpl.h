#pragma once

#include <algorithm>
#include <utility>

#include "engine/controls/Control.h"
#include "ui/icons/IconList.h"
#include "ui/rows/RecordList.h"

namespace gh {

// --- Entries

template <class Thing, class Info>
void IconList<Thing, Info>::Show(std::shared_ptr<List> list) {
    if (!list || list->Capacity() == 0) return;
    list_ = std::move(list);
    ClearObjectPool();

    for (int slot = 0; slot < Capacity(); ++slot) {
        const Shared thing = At(slot);
        const auto entry = AppendEntry(thing);
        m_iconInfoFilterDel.Call(*this, *entry);
        if (thing) m_icon_infoDic[thing.get()] = entry;
    }
    if (EnabledAddSlot) {
        const int columns = ColumnCount(), cells = columns - (Count() > SlotCount() ? Count() % columns : 0);
        for (int cell = 0; cell < cells; ++cell) AppendEntry(nullptr)->bAdd = true;
    }

    DrawEntries();
}

template <class Thing, class Info>
std::shared_ptr<Info> IconList<Thing, Info>::AppendEntry(Shared thing) {
    auto entry = std::make_shared<Info>();
    Fill(*entry, std::move(thing));
    entry->iconSize = IconSize;
    m_infoList.push_back(entry);
    return entry;
}

template <class Thing, class Info>
Info* IconList<Thing, Info>::EntryOf(const Thing* thing) const {
    const auto found = m_icon_infoDic.find(thing);
    return found == m_icon_infoDic.end() ? nullptr : found->second.get();
}

template <class Thing, class Info>
Info* IconList<Thing, Info>::EntryOfId(int64_t id) const {
    const auto found = std::ranges::find(list_->things, id, &Thing::id);
    return found == list_->things.end() ? nullptr : EntryOf(found->get());
}

template <class Thing, class Info>
GameObject* IconList<Thing, Info>::SlotOf(int64_t id) const {
    const auto found = std::ranges::find(list_->things, id, &Thing::id);
    return found == list_->things.end() ? nullptr : scrollList().RowAt(static_cast<int>(found - list_->things.begin()));
}

// --- The list

template <class Thing, class Info>
auto IconList<Thing, Info>::At(int index) const -> Shared {
    return index >= 0 && index < Count() ? list_->things[index] : nullptr;
}

template <class Thing, class Info>
int IconList<Thing, Info>::GetIndex(const Thing* thing) const {
    const auto found = std::ranges::find(list_->things, thing, &Shared::get);
    return found == list_->things.end() ? -1 : static_cast<int>(found - list_->things.begin());
}

template <class Thing, class Info>
bool IconList<Thing, Info>::IsbSameList(const List& list) const {
    return list.Capacity() == Capacity() && std::ranges::equal(list.things, list_->things, {}, &Thing::id, &Thing::id);
}

template <class Thing, class Info>
void IconList<Thing, Info>::SetCapacity(int capacity) {
    list_->SetCapacity(capacity);
    m_needRefresh = true;
}

template <class Thing, class Info>
void IconList<Thing, Info>::Add(Shared thing, bool refresh) {
    if (!thing) return;
    list_->things.push_back(std::move(thing));
    m_needRefresh = refresh;
}

template <class Thing, class Info>
void IconList<Thing, Info>::Remove(const Thing* thing) {
    if (thing) RemoveAll([thing](const Thing& listed) { return &listed == thing; });
}

template <class Thing, class Info>
void IconList<Thing, Info>::RemoveAll(const std::function<bool(const Thing&)>& matches) {
    if (!matches) return;
    list_->RemoveAll(matches);
    m_needRefresh = true;
}

template <class Thing, class Info>
auto IconList<Thing, Info>::ListToReorder() -> List& {
    m_needRefresh = true;
    return *list_;
}

// --- Filters

template <class Thing, class Info>
void IconList<Thing, Info>::SetIconInfoFilterDelegate(const Callback& callback) {
    m_iconInfoFilterDel.Clear();
    AddIconInfoFilterDelegate(callback);
}

template <class Thing, class Info>
void IconList<Thing, Info>::AddIconInfoFilterDelegate(const Callback& callback) {
    m_iconInfoFilterDel.Add(callback);
    CallIconInfoFilterDelegate(callback);
}

template <class Thing, class Info>
void IconList<Thing, Info>::ResetIconInfoFilterDelegate(const Callback& callback) {
    RemoveIconInfoFilterDelegate(callback);
    AddIconInfoFilterDelegate(callback);
}

template <class Thing, class Info>
void IconList<Thing, Info>::CallIconInfoFilterDelegate(const Callback& callback) {
    if (!callback) return;
    for (const auto& entry : Entries(m_infoList)) callback(*entry);
    scrollList().Refresh();
}

// --- Taps

template <class Thing, class Info>
void IconList<Thing, Info>::TapIcon(const Thing* thing) {
    if (Shared listed = At(GetIndex(thing))) tapped_ = std::move(listed);
}

template <class Thing, class Info>
void IconList<Thing, Info>::Update() {
    if (std::exchange(m_needRefresh, false)) Rebuild();
    if (tapped_) DeliverTap();
}

template <class Thing, class Info>
void IconList<Thing, Info>::DeliverTap() {
    const auto found = m_icon_infoDic.find(tapped_.get());
    if (GetIndex(tapped_.get()) < 0) {
        tapped_ = nullptr;
    } else if (found == m_icon_infoDic.end()) {
        SetPosition(tapped_.get());
    } else if (!m_iconInfoTapDel.IsEmpty()) {
        const auto entry = found->second;  // A handler may rebuild the list.
        tapped_ = nullptr;
        m_iconInfoTapDel.Call(*this, *entry);
    }
}

// --- Its life

template <class Thing, class Info>
void IconList<Thing, Info>::ClearObjectPool() {
    m_infoList.clear();
    m_icon_infoDic.clear();
}

template <class Thing, class Info>
void IconList<Thing, Info>::Clear(bool refresh) {
    ClearObjectPool();
    list_->RemoveAll([](const Thing&) { return true; });
    m_needRefresh = refresh;
}

template <class Thing, class Info>
void IconList<Thing, Info>::End() {
    Clear(false);
    scrollList().ReleaseObject();
}

}  // namespace gh
