#pragma once

#include "data/AbstractDB.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The secret dungeons that are open to the player.
class SecretDB : public AbstractDB {
public:
    enum class SubDB { State, ListDetail, EventState, EventDetail, Max };

    int32_t EnterableCount() const {
        Pending("SecretDB::EnterableCount");
        return 0;
    }
    int32_t RewardableCount() const {
        Pending("SecretDB::RewardableCount");
        return 0;
    }
    static SecretDB& Instance() { return PerRun<SecretDB>(); }

    SecretDB();

    // The stages that have opened during auto-repeat, until the player has taken notice.
    int32_t NotChallengedStageCount() const {
        Pending("SecretDB::NotChallengedStageCount");
        return 0;
    }
    int32_t FirstNotChallengedStageBossRSCID() const {
        Pending("SecretDB::FirstNotChallengedStageBossRSCID");
        return 0;
    }
    void ClearNotChallengedStageList() { Pending("SecretDB::ClearNotChallengedStageList"); }
    bool IsExistEventDungeon() const {
        Pending("SecretDB::IsExistEventDungeon");
        return false;
    }
};

}  // namespace gh
