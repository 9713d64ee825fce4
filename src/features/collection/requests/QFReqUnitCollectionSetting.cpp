#include "features/collection/requests/QFReqUnitCollectionSetting.h"

#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitDB.h"

namespace gh {

void QFReqUnitCollectionSetting::MakePacket(JSONObject& json) {
    JSONObject& kinds = json.AddField("unit_rsc_id", JSONObject::Array());
    for (const auto& unit : std::exchange(UnitDB::Instance().newUnitSetForCollection, {})) kinds.Add(unit->rsc_id);
}

}  // namespace gh
