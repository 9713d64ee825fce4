#include "features/heroes/requests/QFReqUnitMissLockSetting.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetResult.h"

namespace gh {

// The error policy may have sent it again, after the caller had taken the lock back.
void QFReqUnitMissLockSetting::ReceivePacket(JSONRef, QFNetResult& netResult) {
    const JSONRef asked = netResult.RequestJSONData()["reqdata"];
    if (const auto hero = UnitManager::GetUnit(asked["unit_id"].Int64Or(0), kAnyOwner))
        hero->isLock = asked["lock_state"].Int32Or(0) != 0;
}

}  // namespace gh
