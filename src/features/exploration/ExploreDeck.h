#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "data/schema/ExploreRows.h"

namespace gh {

class QFUnitInstance;
struct GeneralProtocol;

// The heroes for one area. Each of its places asks for an element and for a grade.
class ExploreDeck {
public:
    static constexpr int32_t memberMax = 3;
    using Hero = std::shared_ptr<QFUnitInstance>;
    using Members = std::array<int64_t, memberMax>;  // Hero ids; 0 for an empty place.

    explicit ExploreDeck(Explore& area) : targetExplore(area) {}

    Explore& targetExplore;
    Members members{};
    Members privious_members{};  // As the server knows them.

    int32_t ExploreID() const { return targetExplore.explore_id; }
    int32_t NeedAttributeType(int32_t position) const;  // 0 for a place that there is not.
    int32_t NeedQuality(int32_t position) const;
    int32_t GetRequireMemberCount() const;  // They are the first places.

    Hero GetMember(int32_t position) const;  // None also for a hero whom the player has no more.
    int32_t PlaceOf(int64_t unitId) const;   // -1 for one who stands elsewhere.
    bool IsMember(int64_t unitId) const { return PlaceOf(unitId) >= 0; }
    bool IsValidAll() const;                                         // Somebody stands in every place.
    bool Suits(int32_t position, const QFUnitInstance& hero) const;  // As far as element and grade go.
    bool Wants(const QFUnitInstance& hero) const;                    // The hero suits a place, be it free or not.
    int32_t FreePlaceFor(const QFUnitInstance& hero) const;          // -1 for none.

    // Only a hero who suits the place, and stands neither in another place nor in a party. The place is emptied anyway.
    void AddMemeber(int32_t position, int64_t unitId);
    void RemoveMember(int32_t position) { members.at(position) = 0; }
    void RemoveMemberUnitID(int64_t unitId);
    bool DeckSettingRemoveUnit(int64_t unitId);  // Unless the heroes are out. Answers whether it has left.
    void TellThatLeaves(int64_t unitId) const;   // To the player, who wants the hero elsewhere.

    void BackupMembers() { privious_members = members; }
    bool IsbDiffBackupMembers() const { return privious_members != members; }

    static int32_t EfficiencyOf(const GeneralProtocol& general, int32_t grade, int32_t powerup, int32_t level);
    static int32_t LuckOf(int32_t efficiency);  // From 1.
    static int32_t GetEfficiencyValue(const QFUnitInstance& hero);
    int32_t GetTotalEfficiencyValue() const;
    int32_t Luck() const { return LuckOf(GetTotalEfficiencyValue()); }
};

}  // namespace gh
