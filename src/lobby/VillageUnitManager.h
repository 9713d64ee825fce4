#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The heroes that one player has placed in the village.
class VillageUnitManager {
public:
    enum class BOSS_SETTING_TYPE : int32_t { REPRESENTATIVE = 1, TOWN_PARTY = 2 };

    // Takes the "unit_boss_list" of a reply; without one, nobody is placed.
    void SetJsonToData(JSONRef reply, int64_t userId);
    // The ids of the placed heroes that the owner still has.
    JSONObject GetJson() const;
    bool IsInVillageUnit(int64_t unitId) const {
        return unitId > 0 && std::ranges::count(m_townPartyUnitIds, unitId) > 0;
    }
    void BackUpUnitSetting() { m_backupTownPartyUnitIds = m_townPartyUnitIds; }
    void Clear() {
        m_user_id = 0;
        m_townPartyUnitIds.clear();
        m_backupTownPartyUnitIds.clear();
    }
    static void LoadVillageUnitActors(VillageUnitManager& manager) {
        Pending("VillageUnitManager::LoadVillageUnitActors", manager);
    }
    void FreePartyUnitActors() { Pending("VillageUnitManager::FreePartyUnitActors"); }
    void FreePetActors() { Pending("VillageUnitManager::FreePetActors"); }

private:
    bool IsOwned(int64_t unitId) const;
    bool HasRoomFor(int64_t unitId) const;

    int64_t m_user_id = 0;
    std::vector<int64_t> m_townPartyUnitIds, m_backupTownPartyUnitIds;
};

}  // namespace gh
