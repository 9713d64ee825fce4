#pragma once

#include <cstdint>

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
    void Init() { Pending("QFPetFileInfo::Init"); }
    void Clear() { Pending("QFPetFileInfo::Clear"); }
    void DeleteFile() { Pending("QFPetFileInfo::DeleteFile"); }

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
};

}  // namespace gh
