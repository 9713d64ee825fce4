#pragma once

#include <cstdint>
#include <string>

#include "features/arena/RankerInfo.h"
#include "features/social/AmbrelUserDB.h"

namespace gh {

// Another player, as lists, rankings and the chat show that player.
class User {
public:
    int32_t server_id = 0;
    int64_t userid = 0;
    int64_t platform_uid = 0;  // At the account platform; 0 for none.
    std::string username;
    int32_t user_level = 0;
    RankerInfo rankerInfo;

    // None without a platform uid.
    SocialInfo* GetSocialInfo() const {
        return platform_uid ? &AmbrelUserDB::Instance().GetOrAdd(platform_uid) : nullptr;
    }
};

}  // namespace gh
