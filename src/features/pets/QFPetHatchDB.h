#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The player's hatching slots.
class QFPetHatchDB {
public:
    void Init() { Pending("QFPetHatchDB::Init"); }
    void Clear() { Pending("QFPetHatchDB::Clear"); }
    void Update() { Pending("QFPetHatchDB::Update"); }
    bool GetFinishedHatch() const {
        Pending("QFPetHatchDB::GetFinishedHatch");
        return false;
    }
};

}  // namespace gh
