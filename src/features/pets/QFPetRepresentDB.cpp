/*
 * Keeps the ids of the leader pets in slot order, beside a backup for undoing an edit. A reply is
 * checked against MyPetDB, so the player's pets must be read before their leaders.
 */
#include "features/pets/QFPetRepresentDB.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/Reading.h"

namespace gh {

namespace {

size_t LeaderSlotCount() {
    // A negative setting would turn into a huge size_t; it becomes 0 instead.
    return static_cast<size_t>(std::max(Game::RSC().general->pet_boss_count, 0));
}

}  // namespace

void QFPetRepresentDB::SetJsonToData(JSONRef json, std::string_view key) {
    if (json.IsNull()) return;
    InitPetList();
    if (!json.HasField(key)) return;
    for (const JSONRef leader : CommonPacket::ElementsWith("pet_id", json[key])) {
        const int64_t id = leader["pet_id"].Int64();
        if (Game::petManager().MyPetDB.GetQFPetInstanceById(id)) m_representPetList.push_back(id);
    }
    BackupRepresentPetList();
}

void QFPetRepresentDB::SetRepresentPet(int64_t petId) {
    // A pet that is already a leader is taken out, and the later ones move up.
    if (std::erase(m_representPetList, petId) > 0) return;
    const size_t slots = LeaderSlotCount();
    if (m_representPetList.size() < slots)
        m_representPetList.push_back(petId);
    else if (slots > 0)
        m_representPetList[slots - 1] = petId;
}

bool QFPetRepresentDB::IsRepresentUnit(int64_t petId) const {
    return petId > 0 && std::ranges::count(m_representPetList, petId) > 0;
}

std::vector<int64_t> QFPetRepresentDB::GetRepresentPet() const {
    std::vector<int64_t> ids = m_representPetList;
    // Only ever grows, filling with 0: {4, 5} with three slots gives {4, 5, 0}. A list longer than
    // the slots isn't cut.
    ids.resize(std::max(ids.size(), LeaderSlotCount()));
    return ids;
}

JSONObject QFPetRepresentDB::GetCurrentRepresentPet() const {
    return GetRepresentPet();
}

}  // namespace gh
