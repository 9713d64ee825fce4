#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "data/InstancesByOwner.h"
#include "engine/base/Pending.h"

namespace gh {

class JSONRef;
class QFPetInstance;

// The pets of the player, or those of others.
class QFPetDB {
public:
    void InitPetDB() { Clear(); }
    void Clear() { m_dicPetInstance.Clear(); }

    // Merges the list under that key: a known pet is updated in place, and those that it does not name stay.
    void SetJsonToData(JSONRef json, std::string_view key);
    void SetJsonToQFPetInstance(JSONRef json);

    std::shared_ptr<QFPetInstance> GetQFPetInstanceById(int64_t id) const { return m_dicPetInstance[id]; }

    void SetOwnPetAbility() { Pending("QFPetDB::SetOwnPetAbility"); }
    void SetOwnPetCombineTarget() { Pending("QFPetDB::SetOwnPetCombineTarget"); }

private:
    InstanceDic<QFPetInstance> m_dicPetInstance;
};

}  // namespace gh
