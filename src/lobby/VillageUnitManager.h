#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

// The heroes that one player has placed in the village, and the actors that stand for them and for the leader pets.
class VillageUnitManager {
public:
    enum class BOSS_SETTING_TYPE : int32_t { REPRESENTATIVE = 1, TOWN_PARTY = 2 };

    // --- The list
    // Takes the "unit_boss_list" of a reply; without one, nobody is placed.
    void SetJsonToData(JSONRef reply, int64_t userId);
    JSONObject GetJson() const;                       // The ids of the placed heroes that the owner still has.
    void AddUnit(int64_t unitId, bool isFromScreen);  // From a screen, a refusal is told in a toast.
    void RemoveUnit(int64_t unitId);
    bool IsUnit(int64_t unitId) const { return IsOwned(unitId) && IsInVillageUnit(unitId); }
    bool IsInVillageUnit(int64_t unitId) const;
    int32_t UnitCount() const { return static_cast<int32_t>(m_townPartyUnitIds.size()); }
    int64_t GetUnitIdByIndex(int32_t index) const;  // 0 for none, and for a hero that is gone.
    void Clear() { *this = {}; }

    // --- Telling the server. The backup is the list as the server knows it.
    void BackUpUnitSetting() { m_backupTownPartyUnitIds = m_townPartyUnitIds; }
    void RollBackUnitSetting() { m_townPartyUnitIds = m_backupTownPartyUnitIds; }
    bool IsValidUnit();  // Drops the heroes that are gone, and answers whether there were none.
    void SendUnitSetting(std::function<void()> onStored, bool isForced);

    // --- The actors (VillageUnitActors.cpp)
    static void LoadVillageUnitActors(VillageUnitManager& manager);
    void LoadPetActors() const;
    static void SetPartyPos();  // The heroes line up.
    static void FreePartyUnitActors();
    static void FreePetActors();
    static void UpdatePetActorsLevel();

private:
    bool IsOwned(int64_t unitId) const;
    std::string_view WhyNoRoomFor(int64_t unitId) const;  // A text key, or none.

    int64_t m_user_id = 0;
    std::vector<int64_t> m_townPartyUnitIds, m_backupTownPartyUnitIds;
};

}  // namespace gh
