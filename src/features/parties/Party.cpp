/*
 * Keeps the members of a party in slots and puts a helper into one of them. InitSlots has to run
 * before members can be placed, since SlotAt and GetEmptySlot find nothing in an empty list. The
 * helper is also stored apart in friend_userid, friend_unitid and friend_slot, and the two UI
 * methods carry it into or out of the slot that friend_slot numbers.
 */
#include "features/parties/Party.h"

#include <algorithm>
#include <ranges>

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"

namespace gh {

void Party::InitSlots() {
    if (partySlotList.empty()) partySlotList.resize(party_slot_max);
}

void Party::Clear() {
    // Resets the slots in place, so their number stays and pointers to them remain valid.
    std::ranges::fill(partySlotList, PartySlot());
    friend_userid = friend_unitid = pet_id = dispatch_user_id = 0;
    friend_slot = 0;
    dispatch_party_info.clear();
    EmptyDefenceDeckError = false;
}

// --- Members

int32_t Party::MemberCount() const {
    return static_cast<int32_t>(std::ranges::count_if(partySlotList, &PartySlot::IsExistUnit));
}

bool Party::IsExist(int64_t unitId) const {
    return std::ranges::count(partySlotList, unitId, &PartySlot::unit_id) > 0;
}

bool Party::IsExistRSCID(int32_t rscId) const {
    return std::ranges::any_of(partySlotList, [rscId](const PartySlot& slot) {
        const auto hero = UnitManager::GetUnit(slot.unit_id, kAnyOwner);
        return hero && hero->rsc_id == rscId;
    });
}

std::vector<std::shared_ptr<QFUnitInstance>> Party::GetPartyUnitList() const {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    for (const PartySlot& slot : partySlotList) {
        if (slot.unit_id > 0) heroes.push_back(slot.GetUnit());
    }
    return heroes;
}

int32_t Party::GetIndexOfSlot(const PartySlot* slot) const {
    for (int32_t index = 0; index < std::ssize(partySlotList); ++index) {
        if (&partySlotList[index] == slot) return index;
    }
    return -1;
}

PartySlot* Party::GetEmptySlot() {
    // Searched from the end: if the last two slots are free, the last one is returned.
    for (PartySlot& slot : std::views::reverse(partySlotList)) {
        if (!slot.IsExistUnit()) return &slot;
    }
    return nullptr;
}

PartySlot* Party::SlotAt(int32_t position) {
    // Positions count from 1: position 1 is index 0, while 0 or a number past the end gives null.
    return position >= 1 && position <= std::ssize(partySlotList) ? &partySlotList[position - 1] : nullptr;
}

void Party::ExcludeUnit(int64_t unitId) {
    ExcludeDispatchUnitId(unitId);
    CheckAndSetExcludeUnitInClientDeck(unitId);
}

bool Party::CheckAndSetExcludeUnitInClientDeck(int64_t unitId) {
    const auto slot = std::ranges::find(partySlotList, unitId, &PartySlot::unit_id);
    if (slot == partySlotList.end()) return false;
    *slot = {};
    return true;
}

// --- The helper

void Party::SetHelper(int32_t slotNumber, int64_t userId, int64_t unitId) {
    if (slotNumber < 0 || userId < 0 || unitId < 0) return;
    // Comes before friend_slot changes, since it finds the slot to empty by the old number.
    if (slotNumber == 0) ExcludeHelperUI();
    friend_userid = userId;
    friend_slot = slotNumber;
    IncludeHelperUI(unitId);
}

void Party::IncludeHelperUI(int64_t unitId) {
    friend_unitid = unitId;
    if (PartySlot* slot = GetFriendSlot()) {
        *slot = {};
        slot->unit_id = unitId;
    }
}

void Party::ExcludeHelperUI() {
    if (PartySlot* slot = GetFriendSlot(); slot && IsExistFriendUnit()) *slot = {};
}

PartySlot* Party::GetFriendSlot() {
    return SlotAt(friend_slot);
}

// --- Copying and comparing

void Party::CopyParty(const Party& source) {
    // The error flag belongs to the target and survives the assignment of everything else.
    const bool hadError = EmptyDefenceDeckError;
    *this = source;
    EmptyDefenceDeckError = hadError;
}

bool Party::IsEqualParty(const Party& other) const {
    return pet_id == other.pet_id && !IsMemberChanged(other);
}

bool Party::IsMemberChanged(const Party& other) const {
    // Compares place by place, so two heroes who swap slots count as a change.
    return !std::ranges::equal(partySlotList, other.partySlotList, {}, &PartySlot::unit_id, &PartySlot::unit_id);
}

bool Party::IsHoldUnitIDs(const Party& other) const {
    // Order doesn't matter here: ids 5, 7, 0 and 7, 0, 5 hold the same heroes, though
    // IsMemberChanged tells them apart.
    const auto isInOther = [&](const PartySlot& slot) { return slot.unit_id <= 0 || other.IsExist(slot.unit_id); };
    return !IsMemberCountChanged(other) && std::ranges::all_of(partySlotList, isInOther);
}

}  // namespace gh
