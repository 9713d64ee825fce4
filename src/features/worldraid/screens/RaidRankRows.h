#pragma once

#include <memory>

#include "features/social/screens/RankerRow.h"

// Who takes part in the world raid, by rank.
namespace gh {

class WorldRaidGroupMember;
struct WorldRaidRankData;

// A member of the player's own group. The button leads to the member's battles.
struct WorldRaidGroupRankListItem : RankerRow {
    void Show(const std::shared_ptr<WorldRaidGroupMember>& member) const;
};

// A group, for which its best member stands.
struct WorldRaidRankListItem : RankerRow {
    void Show(const std::shared_ptr<WorldRaidRankData>& group) const;
};

// A member of any group. Only players of the own server can be visited.
struct WorldRaidGroupMemberListItem : WorldRaidGroupRankListItem {
    void Show(const std::shared_ptr<WorldRaidGroupMember>& member) const;
};

}  // namespace gh
