#include "features/parties/Party.h"

#include <algorithm>

namespace gh {

void Party::InitSlots() {
    if (partySlotList.empty()) partySlotList.resize(party_slot_max);
}

void Party::Clear() {
    std::ranges::fill(partySlotList, PartySlot());
    friend_userid = friend_unitid = pet_id = 0;
    friend_slot = 0;
}

int32_t Party::MemberCount() const {
    return static_cast<int32_t>(std::ranges::count_if(partySlotList, &PartySlot::IsExistUnit));
}

bool Party::IsEqualParty(const Party& other) const {
    return pet_id == other.pet_id &&
           std::ranges::equal(partySlotList, other.partySlotList, {}, &PartySlot::unit_id, &PartySlot::unit_id);
}

}  // namespace gh
