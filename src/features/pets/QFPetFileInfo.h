#pragma once

#include <cstdint>
#include <utility>

#include "engine/base/Pending.h"

namespace gh {

// The level at which the player has last seen a kind of pet.
struct QFPetSimpleInfo {
    int32_t petRscId = 0;
    int32_t petLv = 0;
};

// The view settings of the pet screens and the marks of new pets, in a file on the device.
class QFPetFileInfo {
public:
    enum class PET_PARTY_SORT : int32_t { RARITY, LV, MAX };

    void Init() { Pending("QFPetFileInfo::Init"); }
    void Clear() { Pending("QFPetFileInfo::Clear"); }
    void DeleteFile() { Pending("QFPetFileInfo::DeleteFile"); }
    void SavePetFileInfo() { Pending("QFPetFileInfo::SavePetFileInfo"); }

    PET_PARTY_SORT GetPetPartySort() const { return m_petPartySort; }
    void SetPetPartySort(PET_PARTY_SORT sort) {
        if (std::exchange(m_petPartySort, sort) != sort) SavePetFileInfo();
    }

    void SetPetNewTicket(bool isNew) { Pending("QFPetFileInfo::SetPetNewTicket", isNew); }
    bool GetIsNewPetTicket() const {
        Pending("QFPetFileInfo::GetIsNewPetTicket");
        return false;
    }

    void CheckNewPet() { Pending("QFPetFileInfo::CheckNewPet"); }
    bool IsNewPet(int32_t rscId) const {
        Pending("QFPetFileInfo::IsNewPet", rscId);
        return false;
    }
    bool IsNewPetMenu() const {
        Pending("QFPetFileInfo::IsNewPetMenu");
        return false;
    }

private:
    PET_PARTY_SORT m_petPartySort = PET_PARTY_SORT::RARITY;
};

}  // namespace gh
