#include "features/items/Inventory.h"

#include <iterator>

#include "data/GeneralData.h"
#include "features/items/requests/SlotExpandRequests.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

template <class Request>
std::shared_ptr<QFNetResult> AskForSlots() {
    return QFNetwork::RequestPacket<Request>();
}

// In the order of SlotExpandType.
constexpr Inventory kInventories[] = {
    {&UserStat::PaidSlotCount, &GeneralData::hero_total_slot_expand_qty, &GeneralData::max_hero_total_slot,
     GeneralData::calcSlotExpandCost, AskForSlots<QFReqUnitSlotExpand>, "SlotExpandPopupState_AddUnitSlot"},
    {&UserStat::PaidEquipmentSlotCount, &GeneralData::equip_total_slot_expand_qty, &GeneralData::max_equip_total_slot,
     GeneralData::calcEquipmentSlotExpandCost, AskForSlots<QFReqEquipmentSlotExpand>,
     "SlotExpandPopupState_AddEquipmentSlot"},
    {&UserStat::PaidJewelSlotCount, &GeneralData::jewel_total_slot_expand_qty, &GeneralData::max_jewel_total_slot,
     GeneralData::calcJewelSlotExpandCost, AskForSlots<QFReqJewelSlotExpand>, "SlotExpandPopupState_AddJewelSlot"},
    {&UserStat::PaidRuneSlotCount, &GeneralData::rune_total_slot_expand_qty, &GeneralData::max_rune_total_slot,
     GeneralData::calcRuneSlotExpandCost, AskForSlots<QFReqRuneSlotExpand>, "SlotExpandPopupState_AddRuneSlot"},
    {&UserStat::PaidCardSlotCount, &GeneralData::card_total_slot_expand_qty, &GeneralData::max_card_total_slot,
     GeneralData::calcCardSlotExpandCost, AskForSlots<QFReqCardSlotExpand>, "SlotExpandPopupState_AddCardSlot"},
};

}  // namespace

const Inventory& Inventory::Of(SlotExpandType kind) {
    const auto index = static_cast<size_t>(kind);
    return index < std::size(kInventories) ? kInventories[index] : Of(SlotExpandType::RuneSlot);
}

int32_t Inventory::Slots() const {
    return UserStat::MyStat().*slots;
}

int32_t Inventory::SlotsAfterStep() const {
    return Slots() + GeneralData::GetGeneralData().*step;
}

bool Inventory::CanGrow() const {
    return Slots() < GeneralData::GetGeneralData().*most;
}

}  // namespace gh
