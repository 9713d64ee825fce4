#pragma once

#include <cstdint>
#include <vector>
#include "engine/base/Pending.h"
#include "features/arena/ArenaInfo.h"

#include "data/QFElement.h"
#include "features/parties/PartySlot.h"

namespace gh {

// Heroes in their positions, with a pet and perhaps a friend's hero. Its rsc_id is the id that the server knows it by.
class Party : public QFElement {
public:
    static constexpr int32_t party_slot_max = 9;

    std::vector<PartySlot> partySlotList;
    int64_t friend_userid = 0, friend_unitid = 0;
    int32_t friend_slot = 0;  // Of the friend's hero, from 1; 0 for none.
    int64_t pet_id = 0;

    void InitSlots();  // Gives a party without slots its nine.
    void Clear();      // The id and the number of slots stay.
    void CopyParty(const Party& source) { *this = source; }

    int32_t MemberCount() const;
    bool IsEqualParty(const Party& other) const;  // The same heroes in the same positions, and the same pet.
    // Whether it breaks the arena's rule event of that type.
    bool IsContainLimitRuleUnit(ArenaInfo::RuleEventType rule) const {
        Pending("Party::IsContainLimitRuleUnit", rule);
        return false;
    }
};

}  // namespace gh
