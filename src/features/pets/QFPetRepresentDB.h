#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace gh {

class JSONObject;
class JSONRef;

// The player's leader pets, which walk in the village. A screen edits the list freely, and goes back to the backup
// when the edit is not saved.
class QFPetRepresentDB {
public:
    void Init() { *this = {}; }
    void Clear() { InitPetList(); }  // The backup stays.

    // Takes the owned pets of the list under that key, and backs them up. Without the key, there are no leaders.
    void SetJsonToData(JSONRef json, std::string_view key);

    // --- Editing

    void SetRepresentPet(int64_t petId);  // Takes a leader out, or puts a pet in: when all slots are taken, the last.
    void InitPetList() { m_representPetList.clear(); }
    void BackupRepresentPetList() { m_backupRepresentPetList = m_representPetList; }
    void RollBackRepresentPetList() { m_representPetList = m_backupRepresentPetList; }
    bool IsChange() const { return m_representPetList != m_backupRepresentPetList; }

    // --- Asking

    int32_t GetRepresentPetCount() const { return static_cast<int32_t>(m_representPetList.size()); }
    bool IsRepresentUnit(int64_t petId) const;
    std::vector<int64_t> GetRepresentPet() const;  // One id for each slot; 0 for an empty one.
    JSONObject GetCurrentRepresentPet() const;     // The same for the server.

private:
    std::vector<int64_t> m_representPetList, m_backupRepresentPetList;
};

}  // namespace gh
