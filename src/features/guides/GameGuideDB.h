#pragma once

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

enum class DUNGEON_CATEGORY;
struct GameGuidePage;

// The pages of the game guide.
class GameGuideDB {
public:
    void Init() { Pending("GameGuideDB::Init"); }
    void SetJsonToStatisticStageInfo(JSONRef json) { Pending("GameGuideDB::SetJsonToStatisticStageInfo", json); }
    const GameGuidePage* GetGuidePageByDungeonCategory(DUNGEON_CATEGORY category) const {
        Pending("GameGuideDB::GetGuidePageByDungeonCategory", category);
        return nullptr;
    }
    void IncreasePlayCntByDungeonCategory(DUNGEON_CATEGORY category) {
        Pending("GameGuideDB::IncreasePlayCntByDungeonCategory", category);
    }
};

}  // namespace gh
