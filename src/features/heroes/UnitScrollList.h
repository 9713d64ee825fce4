#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <span>

#include "features/heroes/UnitIconInfo.h"
#include "ui/icons/IconList.h"
#include "ui/widgets/LongPress.h"

namespace gh {

class QFEquipmentInstance;

using UnitList = InventoryList<QFUnitInstance>;
extern template class IconList<QFUnitInstance, UnitIconInfo>;

// A scrolling grid of heroes.
//
//     Heroes   .hero-list             Get<UnitScrollList>("Heroes").SetUnitList(UnitList::Of(heroes));
class UnitScrollList : public IconList<QFUnitInstance, UnitIconInfo> {
public:
    enum class UNIT_SORT_TYPE {
        RATING_TYPE = 1,
        ATTACK_TYPE,
        DEFENCE_TYPE,
        HP_TYPE,
        TIME_TYPE,
        LEVEL_TYPE,
        JOB_TYPE,
        RSCID_TYPE,
        HAVE_TYPE,
        RATING_TYPE_REVERSE_NORMAL_DUNGEON,
        QUALITY_INIT_4,
        QUALITY_INIT_5,
        QUALITY_INIT_6,
        RATING_TYPE_NORMAL_DUNGEON,
        RATING_TYPE_REVERSE,
        POWERUP_LV_TYPE,
        POWERUP_LV_TYPE_REVERSE,
        SECRET_DUNGEON_DEFAULT_TYPE,
    };
    using Targets = std::span<const Shared>;

    bool EnabledLongPress = false;  // Holding a hero opens its details.

    UnitScrollList() : IconList({125, 125}) {}

    // --- The heroes

    void SetUnitList(std::shared_ptr<UnitList> list) { Show(std::move(list)); }
    void RenewUnitList(std::shared_ptr<UnitList> list);  // The icons stay unless it lists others, or in another order.
    const std::shared_ptr<UnitList>& GetUnitList() const { return list_; }
    void AddUnit(Shared hero, bool refresh) { Add(std::move(hero), refresh); }
    void RemoveUnit(const QFUnitInstance* hero) { Remove(hero); }
    void RemoveUnitAll(const std::function<bool(const QFUnitInstance&)>& matches) { RemoveAll(matches); }
    Shared GetUnitAt(int index) const { return At(index); }

    UnitIconInfo* FindUnitIconInfo(const QFUnitInstance* hero) const { return EntryOf(hero); }
    UnitIconInfo* FindUnitIconInfoAt(int index) const { return EntryOf(At(index).get()); }
    UnitIconInfo* FindUnitIconInfoByUnitID(int64_t id) const { return EntryOfId(id); }
    UnitIcon* FindUnitIconByUnitID(int64_t id) const;                                   // Only on the rows that exist.
    void UpdateFilterToInstance(const QFUnitInstance* hero, const Callback& callback);  // Without drawing it.

    // --- Sorting (UnitSortOrders.cpp). Without a type, by the one that the player has chosen for that kind of screen.

    static void SortUnitList(UnitList& list, UNIT_SORT_TYPE type);
    static void SortUnitList(UnitList& list);
    static void SortUnitList_Normal(UnitList& list);
    static void SortUnitList_Tower(UnitList& list);
    static void SortUnitList_Secret(UnitList& list);
    static void SortUnitList_PowerUp(UnitList& list, UNIT_SORT_TYPE type) { SortUnitList(list, type); }
    static void SortUnitListFirstTarget(UnitList& list, Targets targets, UNIT_SORT_TYPE type);
    static void SortUnitListFirstTarget(UnitList& list, Targets targets);
    static void SortUnitListFirstTarget_PowerUp(UnitList& list, Targets targets, UNIT_SORT_TYPE type) {
        SortUnitListFirstTarget(list, targets, type);
    }

    void SortUnit(UNIT_SORT_TYPE type) { SortUnitList(ListToReorder(), type); }
    void SortUnit() { SortUnitList(ListToReorder()); }
    void SortUnit_Normal() { SortUnitList_Normal(ListToReorder()); }
    void SortUnit_Tower() { SortUnitList_Tower(ListToReorder()); }
    void SortUnit_Secret() { SortUnitList_Secret(ListToReorder()); }
    void SortUnit(const QFEquipmentInstance* equipment);  // First those whom it suits.

    // --- Its life

    void SetPosition(const QFUnitInstance* hero) override;
    void Clear(bool refresh) override;  // The slots, the filters and the tap handlers stay.
    void End() override;
    void StopDelegateRoutine() { StopAllRoutines(); }
    static void SpritesHide(const GameObject& object, bool hide);

    void Update() override;
    void Fields(FieldList& field) override;

private:
    void Fill(UnitIconInfo& entry, Shared hero) const override { entry.SetUnit(std::move(hero)); }
    int SlotCount() const override;
    void DrawEntries() override;
    void OnSlotButton(const UnitIconInfo& entry, const POINTER_INFO& pointer);
    static void OnAddSlotButton();
    static void OnAddSlotExcute();

    LongPress press_;
    Shared m_pressUnit;
};

}  // namespace gh
