#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/controls/Handlers.h"
#include "ui/icons/IconGrid.h"
#include "ui/icons/InventoryList.h"

namespace gh {

// What the lists of heroes and of items share. Each slot has an entry (Info). The screen's filters say which marks an
// entry shows, and its tap handlers what a tap does. Changes are drawn in the next frame, however many they are.
// The operations stand in IconListImpl.h, for the two classes that derive from this.
template <class Thing, class Info>
class IconList : public IconGrid {
public:
    using Shared = std::shared_ptr<Thing>;
    using List = InventoryList<Thing>;
    using Callback = Handler<Info&>;

    // --- The list that is shown

    int Count() const { return list_->Count(); }
    int Capacity() const { return list_->Capacity(); }
    void SetCapacity(int capacity);
    void TrimExcess() { SetCapacity(0); }
    int GetIndex(const Thing* thing) const;  // -1 when it is not listed.
    bool IsbSameList(const List& list) const;
    GameObject* SlotOf(int64_t id) const;  // Where it is shown: none while it is out of view.

    // --- Taps. They arrive in the next frame, and wait for as long as nobody listens.

    void SetIconInfoTapDelegate(Callback callback) { m_iconInfoTapDel.Set(std::move(callback)); }
    void AddIconInfoTapDelegate(Callback callback) { m_iconInfoTapDel.Add(std::move(callback)); }
    void RemoveIconInfoTapDelegate(const Callback& callback) { m_iconInfoTapDel.Remove(callback); }
    const Handlers<Info&>& GetIconInfoTapDelegate() const { return m_iconInfoTapDel; }
    void TapIcon(const Thing* thing);
    void TapIconAt(int index) { TapIcon(At(index).get()); }

    // --- Filters. They run when entries are made, and at once when they are added.

    void SetIconInfoFilterDelegate(const Callback& callback);
    void AddIconInfoFilterDelegate(const Callback& callback);
    void ResetIconInfoFilterDelegate(const Callback& callback);  // It becomes the last.
    void RemoveIconInfoFilterDelegate(const Callback& callback) { m_iconInfoFilterDel.Remove(callback); }
    void CallIconInfoFilterDelegate(const Callback& callback);  // Once, and on the cells that sell slots too.

    // --- Its life

    virtual void SetPosition(const Thing* thing) = 0;  // Scrolls to it.
    virtual void Clear(bool refresh);                  // Empties the screen's own list.
    void ClearObjectPool();                            // Drops the entries; the rows stay as they are.
    void End() override;

    void Start() override { SetPosition(tapped_.get()); }
    void Update() override;

protected:
    using Entries = std::vector<std::shared_ptr<Info>>;
    using IconGrid::IconGrid;

    virtual void Fill(Info& entry, Shared thing) const = 0;
    virtual int SlotCount() const = 0;  // Those that the player has paid for.
    virtual void DrawEntries() = 0;
    virtual void Rebuild() { Show(list_); }

    void Show(std::shared_ptr<List> list);  // One without slots changes nothing.
    void Add(Shared thing, bool refresh);
    void Remove(const Thing* thing);
    void RemoveAll(const std::function<bool(const Thing&)>& matches);
    List& ListToReorder();

    Shared At(int index) const;
    Info* EntryOf(const Thing* thing) const;
    Info* EntryOfId(int64_t id) const;

    std::shared_ptr<List> list_ = List::Of();
    Entries m_infoList;
    Handlers<Info&> m_iconInfoTapDel, m_iconInfoFilterDel;

private:
    std::shared_ptr<Info> AppendEntry(Shared thing);
    void DeliverTap();

    std::unordered_map<const Thing*, std::shared_ptr<Info>> m_icon_infoDic;
    Shared tapped_;
    bool m_needRefresh = false;
};

}  // namespace gh
