#pragma once

#include <cstdint>
#include <map>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/social/SocialInfo.h"

namespace gh {

// Players' profiles on the account platform.
class AmbrelUserDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static AmbrelUserDB& Instance() { return PerRun<AmbrelUserDB>(); }

    AmbrelUserDB();

    std::map<int64_t, SocialInfo> usersDB;  // By platform uid.

    void Init() override {
        AbstractDB::Init();
        usersDB.clear();
    }
    SocialInfo& GetOrAdd(int64_t uid) { return usersDB.try_emplace(uid, uid).first->second; }
};

}  // namespace gh
