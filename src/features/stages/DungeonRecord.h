#pragma once

#include "player/NumberedMembers.h"

namespace gh {

// How long the latest battle on each floor of a farming dungeon took.
class DungeonRecord {
public:
    NumbersByNumber m_saveData;  // Seconds by floor.

    JSONObject GetJSON() const { return ToNumberedMembers(m_saveData); }
    void SetByJSON(JSONRef floors) { ReadNumberedMembers(floors, m_saveData); }
};

}  // namespace gh
