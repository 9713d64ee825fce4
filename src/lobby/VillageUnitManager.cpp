#include "lobby/VillageUnitManager.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"

namespace gh {

void VillageUnitManager::SetJsonToData(JSONRef reply, int64_t userId) {
    m_townPartyUnitIds.clear();
    const JSONRef placed = reply["unit_boss_list"];
    if (!placed) return;
    m_user_id = userId;
    for (const JSONRef entry : placed) {
        const int64_t unitId = entry["unit_id"].Int64Or(0);
        if (IsOwned(unitId) && HasRoomFor(unitId)) m_townPartyUnitIds.push_back(unitId);
    }
}

JSONObject VillageUnitManager::GetJson() const {
    auto ids = JSONObject::Array();
    for (const int64_t unitId : m_townPartyUnitIds) {
        if (IsOwned(unitId)) ids.Add(unitId);
    }
    return ids;
}

bool VillageUnitManager::IsOwned(int64_t unitId) const {
    return unitId > 0 && m_user_id > 0 && UnitManager::IsExist(unitId, m_user_id);
}

// The village takes only so many heroes, and one of each kind.
bool VillageUnitManager::HasRoomFor(int64_t unitId) const {
    const auto kindOf = [this](int64_t id) { return UnitManager::GetUnit(id, m_user_id)->rsc_id; };
    return std::ssize(m_townPartyUnitIds) < Game::RSC().general->unit_boss_count &&
           std::ranges::count(m_townPartyUnitIds, kindOf(unitId), kindOf) == 0;
}

}  // namespace gh
