#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "features/social/SocialInfo.h"
#include "player/BlockAccountInfo.h"

namespace gh {

class FBRewardInfo;
class VillageUnitManager;

// Who the local player is, beyond the numbers of UserStat.
class PlayerInfo {
public:
    static SocialInfo socialInfo;
    static std::string username;                 // The nickname; empty until the player has chosen one.
    static std::string email, birthday, gender;  // From the account platform.
    static bool isGuestPlay;
    static int64_t guest_uid;
    static int64_t candidate_uid;
    static int64_t represent_unit_id;
    static std::shared_ptr<FBRewardInfo> fbRewardInfo;  // None until the invitation rewards make it.
    static VillageUnitManager villageUnit;
    static std::vector<BlockAccountInfo> blockInfoList;

    // Until the nickname step of the beginner tutorial is cleared.
    static bool isTutorial();

    // Forgets the player, at logout. The guest ids and the representative hero stay until they are written again.
    static void init();
};

}  // namespace gh
