#pragma once

#include <cstdint>

#include "data/schema/DungeonRows.h"
#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// A dungeon's button on the world map.
class UIDungeon : public Component {
public:
    // The button of the dungeon at that place in its category, or none.
    static GameObject* GetGameObject(Dungeon::DUNGEON_CATEGORY category, int32_t index) {
        Pending("UIDungeon::GetGameObject", category, index);
        return nullptr;
    }
    static void DungeonSelectedClear() { Pending("UIDungeon::DungeonSelectedClear"); }
};

}  // namespace gh
