#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "data/QFElement.h"
#include "data/schema/HeroRows.h"
#include "features/arena/ArenaInfo.h"
#include "features/parties/PartySlot.h"

namespace gh {

class JSONObject;
struct ActiveSkillPatternInfo;

// A hero whom another member of the guild has sent into a party.
struct PartyDispatch {
    int64_t unitId = 0;
    int32_t position = 0;  // From 1.

    void SetDispatchInfo(int64_t id, int32_t place) { *this = {id, place}; }
};

// Heroes in their positions, with a pet and perhaps a friend's hero. Its rsc_id is the id that the server knows it by.
// A hero or a pet that no store holds counts as nothing.
class Party : public QFElement {
public:
    static constexpr int32_t party_slot_max = 9;
    static constexpr int32_t active_member_max_count = 5;

    std::vector<PartySlot> partySlotList;
    int64_t pet_id = 0;
    bool EmptyDefenceDeckError = false;  // A rule event bars all its heroes, and none of the others may stand in.

    void InitSlots();  // Gives a party without slots its nine.
    void Clear();      // The id and the number of slots stay.

    // --- Members

    int32_t MemberCount() const;
    bool IsExist(int64_t unitId) const;
    bool IsExistRSCID(int32_t rscId) const;
    bool IsMythHero() const;
    std::vector<std::shared_ptr<QFUnitInstance>> GetPartyUnitList() const;  // None for a hero who is not known.
    int32_t GetIndexOfSlot(const PartySlot* slot) const;                    // -1 for another's.
    PartySlot* GetEmptySlot();                                              // The last, or none.
    void ExcludeUnit(int64_t unitId);
    bool CheckAndSetExcludeUnitInClientDeck(int64_t unitId);  // Answers whether the hero was there.

    // --- The helper: a friend's hero, who stands in a slot like any other

    int64_t friend_userid = 0, friend_unitid = 0;
    int32_t friend_slot = 0;  // From 1; 0 for none.

    void SetHelper(int32_t slotNumber, int64_t userId, int64_t unitId);  // Three zeros send the helper away.
    void IncludeHelperUI(int64_t unitId);
    void ExcludeHelperUI();  // Empties the helper's slot; the three fields stay.
    PartySlot* GetFriendSlot();
    bool IsExistFriendUnit() const { return friend_slot > 0 && friend_unitid > 0 && friend_userid > 0; }

    // --- Copying and comparing

    void CopyParty(const Party& source);          // Into the slots that it has, so pointers to them stay good.
    bool IsEqualParty(const Party& other) const;  // The same heroes in the same positions, and the same pet.
    bool IsMemberChanged(const Party& other) const;
    bool IsMemberCountChanged(const Party& other) const { return MemberCount() != other.MemberCount(); }
    bool IsHoldUnitIDs(const Party& other) const;  // The same heroes, wherever they stand.

    // --- The limit of mythology heroes, and the arena's rule events (PartyLimits.cpp)

    int32_t GodUnitCount(bool bWithFriend) const;
    int32_t GetMaxGodUnit() const;
    bool IsContainGodUnitCountByPartyCondition() const { return GodUnitCount(false) > GetMaxGodUnit(); }
    void RemoveLimitOverGodUnit();  // The first stay. Arena parties are left to their rule event.
    bool IsContainLimitRuleUnit(ArenaInfo::RuleEventType rule) const;
    void RemoveLimitRuleUnit(ArenaInfo::RuleEventType rule);  // Of mythology heroes, only the newest.

    // --- Heroes whom one other member has sent for a guild battle (PartyDispatch.cpp)

    int64_t dispatch_user_id = 0;
    std::vector<PartyDispatch> dispatch_party_info;

    void IncludeDispatchUnit(int64_t userId, int64_t unitId, int32_t position);  // Only notes the hero.
    void SetDispatchUnit(int64_t userId, int64_t unitId, int32_t position);      // Also puts them all in their slots.
    void ExcludeGuildDispatchUnit();
    void ExcludeGuildDispatchUnitAddJson(int32_t partyId, JSONObject& list);  // For the attack parties only.
    void ExcludeDispatchUnitId(int64_t unitId);                               // The hero's slot stays.
    bool IsDispatchUnitByUnitId(int64_t unitId) const;
    bool IsDispatchUnit() const { return dispatch_user_id > 0 && !dispatch_party_info.empty(); }

    // --- Its strength (PartyStrength.cpp)

    int32_t GetCurrentPartyQuality_Hero() const;  // 4 to 6 by the best natural grade; 0 with a legend or a myth.
    int32_t BattlePowerValue(Unit::AttributeType bossAttribute, std::span<const int32_t> missionHeroes,
                             bool withPet) const;
    int32_t PetPowerValue(int64_t petId) const;
    JSONObject GetPartyAbilityInfo() const;  // Null without members.

    // --- Its members as they fight in the current battle (PartyInBattle.cpp)

    int32_t SummonMemberCount() const;
    int32_t GetSummonSkillUnitCount() const;
    bool IsHaveActiveSkillPattern(int32_t pattern) const { return SearchSPIByPattern(pattern) != nullptr; }
    const ActiveSkillPatternInfo* SearchSPIByPattern(int32_t pattern) const;

private:
    PartySlot* SlotAt(int32_t position);  // From 1; none beyond the slots.
};

}  // namespace gh
