#include "features/items/GearStore.h"

#include <algorithm>

#include "data/GeneralData.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemDB.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// All in which the four inventories differ.
template <class Gear>
struct GearInventory {
    InstancesByOwner<Gear> ItemDB::* store;
    int32_t UserStat::* paidSlots;
    int32_t GeneralData::* mostSlots;
    bool savesNewMarks = true;
};

template <class Gear>
constexpr GearInventory<Gear> kGearInventory;
template <>
constexpr GearInventory<QFEquipmentInstance> kGearInventory<QFEquipmentInstance>{
    &ItemDB::equipmentInstanceDic, &UserStat::PaidEquipmentSlotCount, &GeneralData::max_equip_total_slot};
template <>
constexpr GearInventory<QFJewelInstance> kGearInventory<QFJewelInstance>{
    &ItemDB::jewelInstanceDic, &UserStat::PaidJewelSlotCount, &GeneralData::max_jewel_total_slot, false};
template <>
constexpr GearInventory<QFRuneInstance> kGearInventory<QFRuneInstance>{
    &ItemDB::runeInstanceDic, &UserStat::PaidRuneSlotCount, &GeneralData::max_rune_total_slot};
template <>
constexpr GearInventory<QFCardInstance> kGearInventory<QFCardInstance>{
    &ItemDB::cardInstanceDic, &UserStat::PaidCardSlotCount, &GeneralData::max_card_total_slot};

template <class Gear>
InstancesByOwner<Gear>& StoredGear() {
    return ItemDB::Instance().*kGearInventory<Gear>.store;
}

}  // namespace

template <class Gear>
bool GearStore<Gear>::IsExist(const Gear& gear, int64_t user_id) {
    return std::ranges::any_of(StoredGear<Gear>().All(), [&](const auto& owner) {
        return (user_id <= kAnyOwner || owner.Key == user_id) &&
               std::ranges::any_of(owner.Value, [&](const auto& held) { return held.Value.get() == &gear; });
    });
}

template <class Gear>
int32_t GearStore<Gear>::PossessItemCount() {
    const InstanceDic<Gear>& owned = StoredGear<Gear>().All()[UserStat::MyStat().Userid];
    return static_cast<int32_t>(std::ranges::count_if(owned, [](const auto& held) { return !held.Value->isMounted; }));
}

template <class Gear>
int32_t GearStore<Gear>::GetBlankSlotCount() {
    return std::max(UserStat::MyStat().*kGearInventory<Gear>.paidSlots, 0) - PossessItemCount();
}

template <class Gear>
bool GearStore<Gear>::IsSummonable() {
    return PossessItemCount() < GeneralData::GetGeneralData().*kGearInventory<Gear>.mostSlots;
}

template <class Gear>
InstanceDic<Gear>* GearStore<Gear>::DicOf(int64_t user_id) {
    return StoredGear<Gear>().Of(user_id);
}

template <class Gear>
int32_t GearStore<Gear>::CountOf(int64_t user_id) {
    return user_id > 0 ? StoredGear<Gear>().All()[user_id].Count() : 0;
}

template <class Gear>
auto GearStore<Gear>::Find(int64_t id, int64_t user_id) -> Shared {
    return StoredGear<Gear>().Find(id, user_id);
}

template <class Gear>
void GearStore<Gear>::Put(const Shared& gear, int64_t user_id) {
    const bool isNew = StoredGear<Gear>().Put(gear, user_id);
    if (isNew && user_id == UserStat::MyStat().Userid)
        ItemDB::Instance().AddNewItem(gear, kGearInventory<Gear>.savesNewMarks);
}

template <class Gear>
void GearStore<Gear>::Remove(int64_t id) {
    StoredGear<Gear>().Remove(id, UserStat::MyStat().Userid);
}

template class GearStore<QFEquipmentInstance>;
template class GearStore<QFJewelInstance>;
template class GearStore<QFRuneInstance>;
template class GearStore<QFCardInstance>;

}  // namespace gh
