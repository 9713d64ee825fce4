#pragma once

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The chances of combining pets, by rarity.
class QFPetCombineDB {
public:
    void SetJsonToData(JSONRef json) { Pending("QFPetCombineDB::SetJsonToData", json); }
    void Clear() { Pending("QFPetCombineDB::Clear"); }
};

}  // namespace gh
