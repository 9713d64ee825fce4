#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/QFDictionary.h"
#include "features/parties/SimplePartySlot.h"
#include "features/runes/ArtifactInfo.h"
#include "features/social/User.h"

namespace gh {

class JSONRef;

// One of the battles that a member may fight in a week, as the member's own server has kept it.
struct WorldRaidGroupMemberTryInfo {
    int32_t index = 0;   // From 1.
    bool isTry = false;  // It has been fought.
    int32_t score = 0;
    int32_t wave = 0;                              // How many were cleared.
    QFDictionary<int32_t, int32_t> mission_state;  // Of each wave that has a mission; above 0 if it was cleared.
    std::vector<SimplePartySlot> PartySlots;
    SimplePetSlot PetSlot;
    ArtifactInfo artifact;

    void SetJsonToData(JSONRef json);
};

// A member of a raid group, who may play on any server. rankerInfo.rank is the place within the group.
class WorldRaidGroupMember : public User {
public:
    int32_t score = 0;
    bool open_state_log = true;  // The group may see the parties of this member's battles.

    void SetJsonToData(JSONRef json);

    // --- The battles of this week. They are empty until a reply has told them.

    std::vector<WorldRaidGroupMemberTryInfo>& TryInfos();
    WorldRaidGroupMemberTryInfo* GetTryInfoByIndex(int32_t index);  // Or none.
    // Of each wave that has a mission, its state in the last battle in which it was cleared; 0 without one.
    QFDictionary<int32_t, int32_t> GetBestMissionState();
    void ClearTryInfo() { tryInfos_.clear(); }

private:
    std::vector<WorldRaidGroupMemberTryInfo> tryInfos_;
};

using WorldRaidGroupMembers = std::vector<std::shared_ptr<WorldRaidGroupMember>>;

// The best first. Members with equal scores share their place, and the next has the one behind it.
WorldRaidGroupMembers ReadRaidGroup(JSONRef list);

// The player's own group.
struct WorldRaidGroupInfoDB {
    WorldRaidGroupMembers worldRaidGroupMembers;  // Empty before the group has come.

    bool IsInit() const { return !worldRaidGroupMembers.empty(); }
    std::shared_ptr<WorldRaidGroupMember> GetGroupMemberInfo(int64_t userId, int32_t serverId) const;  // Or none.
    void SetJsonToTryInfo(JSONRef log, int64_t userId, int32_t serverId);
};

}  // namespace gh
