/*
 * Keeps the player's pet view settings and new marks in memory and writes them to a secured file.
 * Init takes the present pets and levels as the baseline, then loads the file; CheckNewPet later
 * compares the pets with that baseline. Each change goes through SavePetFileInfo, which starts a
 * delayed write. The baseline itself is not stored.
 */
#include "features/pets/QFPetFileInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "core/FileUtil.h"
#include "core/JSONPrefsObject.h"
#include "data/GameCachePath.h"
#include "data/schema/PetRows.h"
#include "engine/base/Log.h"
#include "engine/text/JSONRecord.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "net/QFSecManager.h"
#include "net/QFServerManager.h"
#include "player/GoodsRows.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Another name or another server is another file.
std::string GetPetUserKey() {
    // User id 100, name "Ann" and server 2 give the key "130Ann2".
    constexpr int64_t kOffset = 30;
    const auto server = static_cast<int32_t>(QFServerManager::GetCurrentServer());
    return GameCachePath::OfPlayer(
        "/PetUserData", Format("{0}{1}{2}", UserStat::MyStat().Userid + kOffset, PlayerInfo::username, server));
}

}  // namespace

void QFPetFileInfo::Init() {
    Clear();
    fileSecurtyPath = GetPetUserKey();
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray())
        m_petSimpleInfo.push_back({pet->rsc_id, pet->LV()});
    LoadPetFileInfo();
}

void QFPetFileInfo::Clear() {
    // Stopped first, because a waiting Write takes the path and the settings from these fields
    // when it resumes.
    saveRoutine.Stop();
    *this = {};
}

void QFPetFileInfo::DeleteFile() const {
    if (!fileSecurtyPath.empty() && FileUtil::IsExists(fileSecurtyPath)) FileUtil::deleteFile(fileSecurtyPath);
}

// --- The file

void QFPetFileInfo::LoadPetFileInfo() {
    JSONPrefsObject file(fileSecurtyPath);
    Guarded("Reading the settings for pets", [&] {
        file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        ReadJSON(file, stored_);
    });
    // With no entries in the file, the current settings are written to create it.
    if (file.Count() == 0) SavePetFileInfo();
}

void QFPetFileInfo::SavePetFileInfo() {
    if (fileSecurtyPath.empty() || !Game::Instance()) return;
    // A newer save replaces the waiting one, so several changes in one frame end in a single
    // write. Write reads the settings after its wait and so includes them all.
    saveRoutine.Stop();
    saveRoutine = Game::Instance()->StartRoutine(Write());
}

Routine QFPetFileInfo::Write() {
    co_await NextFrame();
    JSONPrefsObject file(fileSecurtyPath);
    file.Merge(ToJSON(stored_));
    file.saveSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
}

QFPetFileInfo::PET_RARITY QFPetFileInfo::GetPetManageRarity() {
    // ALL stands for "not chosen yet" here, so this getter can change the setting and start a
    // save.
    if (stored_.m_petManageRarity == PET_RARITY::ALL) SetPetManageRarity(PET_RARITY::GOD);
    return stored_.m_petManageRarity;
}

// --- What is new

void QFPetFileInfo::CheckNewPet() {
    if (fileSecurtyPath.empty()) return;
    std::vector<int32_t> seen;
    bool hasChanged = false;
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray()) {
        // Only the first pet of a kind is compared. Otherwise two of one kind at levels 3 and 5
        // would overwrite each other's level and mark the kind on every check.
        if (std::ranges::count(seen, pet->rsc_id) > 0) continue;
        seen.push_back(pet->rsc_id);
        const auto known = std::ranges::find(m_petSimpleInfo, pet->rsc_id, &QFPetSimpleInfo::petRscId);
        if (known == m_petSimpleInfo.end()) {
            m_petSimpleInfo.push_back({pet->rsc_id, pet->LV()});
        } else if (known->petLv != pet->LV()) {
            // The new level becomes the baseline, so the same growth is marked only once.
            known->petLv = pet->LV();
        } else {
            continue;
        }
        stored_.m_newPetRscIds.push_back(pet->rsc_id);
        hasChanged = true;
    }
    if (hasChanged) SavePetFileInfo();
}

bool QFPetFileInfo::IsNewPet(int32_t rscId) const {
    return std::ranges::count(stored_.m_newPetRscIds, rscId) > 0;
}

bool QFPetFileInfo::IsNewPetByRarity(PET_RARITY rarity) const {
    return std::ranges::any_of(stored_.m_newPetRscIds, [rarity](int32_t rscId) {
        // The rarity comes from the static data; a kind without a row there is passed over.
        const Pet* row = FindGoodsRow(&GhRSC::pet_info, rscId);
        return row && PET_RARITY{row->rarity} == rarity;
    });
}

void QFPetFileInfo::RemovePet(int32_t rscId) {
    // Removes every entry of the kind, also when several checks have marked it. If there was none,
    // neither the file nor the marks are touched.
    if (std::erase(stored_.m_newPetRscIds, rscId) == 0) return;
    SavePetFileInfo();
    Game::petManager().SetMarkPet();
}

// With its baseline gone, a kind that is still owned counts as new at the next CheckNewPet.
void QFPetFileInfo::DeleteSimplePet(int32_t rscId) {
    std::erase_if(m_petSimpleInfo, [rscId](const QFPetSimpleInfo& pet) { return pet.petRscId == rscId; });
}

}  // namespace gh
