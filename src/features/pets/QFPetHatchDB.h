#pragma once

#include <string_view>

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The player's hatching slots.
class QFPetHatchDB {
public:
    void Init() { Pending("QFPetHatchDB::Init"); }
    void Clear() { Pending("QFPetHatchDB::Clear"); }
    void SetJsonToData(JSONRef json, std::string_view key) { Pending("QFPetHatchDB::SetJsonToData", json, key); }
    void Update() { Pending("QFPetHatchDB::Update"); }
    bool GetFinishedHatch() const {
        Pending("QFPetHatchDB::GetFinishedHatch");
        return false;
    }
};

}  // namespace gh
