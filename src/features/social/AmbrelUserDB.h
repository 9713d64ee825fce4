#pragma once

#include <cstdint>
#include <map>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/social/SocialInfo.h"

namespace gh {

class JSONRef;

// Players' profiles on the account platform.
class AmbrelUserDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static AmbrelUserDB& Instance() { return PerRun<AmbrelUserDB>(); }

    AmbrelUserDB();
    void Init() override;

    bool Contains(int64_t uid) const { return usersDB.contains(uid); }
    SocialInfo& GetUserInfo(int64_t uid) { return usersDB.try_emplace(uid, uid).first->second; }  // Made if need be.

    // From the user block of a reply. A player without a platform uid has no profile.
    void SetByJSON(JSONRef json);

    std::map<int64_t, SocialInfo> usersDB;  // By platform uid.
};

}  // namespace gh
