#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/pets/QFPetCombineDB.h"
#include "features/pets/QFPetDB.h"
#include "features/pets/QFPetFileInfo.h"
#include "features/pets/QFPetHatchDB.h"
#include "features/pets/QFPetRepresentDB.h"

namespace gh {

// The root of the player's pet data.
class QFPetManager {
public:
    QFPetFileInfo MyPetFileData;
    QFPetHatchDB MyHatchDB;
    QFPetDB MyPetDB;
    QFPetDB EnemyPetDB;  // Of a visited friend, or of the enemies in a battle.
    QFPetRepresentDB MyRepresentPet;
    QFPetCombineDB CombineDB;
    int32_t newPetHatchCount = 0;  // 1 once an egg's time has run out, until the player is told.

    void Init();  // At every login.
    void Clear();
    void Update();  // Once a second.

    // --- The marks of what is new

    void SetMarkPet();  // Looks for new pets and renews both of the following.
    void SetMarkPetPopupMenu();
    void SetMarkPetMenu() const;  // In the village.
    bool IsMainMenuNoti() const;

    // --- Counting. The rarity ALL counts every pet.

    int32_t GetOwnPetCountByRarity(QFPetEnum::PET_RARITY rarity) const;
    static int32_t GetPetCountByRarity(QFPetEnum::PET_RARITY rarity);                    // The kinds that there are.
    static int32_t GetTotalExperienceByLv(QFPetEnum::PET_RARITY rarity, int32_t level);  // To reach that level.
    bool IsPetCombineExistByRarity(QFPetEnum::PET_RARITY rarity) const;
    bool IsPetCombineExist() const;

    // --- The leader pets of a visited friend

    void SetJsonToFriendRepresent(JSONRef json);
    const std::vector<int64_t>& GetFriendRepresentPet() const { return m_friendRepresent; }  // 0 is an empty slot.
    int32_t GetFriendRepresentPetCount() const;
    std::shared_ptr<QFPetInstance> GetFriendPetInfo(int64_t id) const { return EnemyPetDB.GetQFPetInstanceById(id); }

private:
    std::vector<int64_t> m_friendRepresent;
};

}  // namespace gh
