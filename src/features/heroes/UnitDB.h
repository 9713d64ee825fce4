#pragma once

#include <memory>
#include <vector>

#include "data/AbstractDB.h"
#include "data/InstancesByOwner.h"
#include "engine/base/PerRun.h"

namespace gh {

class QFUnitInstance;
class UnitLog;

// The heroes of the player and of others. UnitManager works on them.
class UnitDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static UnitDB& Instance() { return PerRun<UnitDB>(); }

    UnitDB();
    void Init() override;

    InstancesByOwner<QFUnitInstance> unitInstanceDic;
    InstanceDic<UnitLog> unitLogDic;  // By hero id.
    // Heroes gained since the login, each once: those not looked at yet, and those that the collection still lacks.
    std::vector<std::shared_ptr<QFUnitInstance>> newUnitSet, newUnitSetForCollection;
};

}  // namespace gh
