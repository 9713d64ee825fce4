#pragma once

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The pages of the game guide.
class GameGuideDB {
public:
    void Init() { Pending("GameGuideDB::Init"); }
    void SetJsonToStatisticStageInfo(JSONRef json) { Pending("GameGuideDB::SetJsonToStatisticStageInfo", json); }
};

}  // namespace gh
