#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The view settings of the pet screens and the marks of new pets, in a file on the device.
class QFPetFileInfo {
public:
    void Init() { Pending("QFPetFileInfo::Init"); }
    void Clear() { Pending("QFPetFileInfo::Clear"); }
    void SetPetNewTicket(bool isNew) { Pending("QFPetFileInfo::SetPetNewTicket", isNew); }
    void DeleteFile() { Pending("QFPetFileInfo::DeleteFile"); }
};

}  // namespace gh
