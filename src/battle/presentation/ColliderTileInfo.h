/*
 * Keeps the grid place and occupancy of one ground tile. The place is stored as a pair of floats,
 * which the accessors read and write as whole columns and rows.
 */
#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// One tile of the village's ground:  tag=tag_Ground collider 64x32 ColliderTileInfo position=3,7
class ColliderTileInfo : public Component {
public:
    static constexpr int Width = 64, Height = 32;
    // One pair shared by all tiles, unlike the members below.
    static inline Ref<GameObject> CurrentOccupyingColliderObject, CurrentOccupyingConstructionObject;

    Vector2 Position;
    std::string GOName;
    bool ObstacleInPathfinding = false;
    bool Occupation = false;
    Ref<GameObject> OccupyingColliderObject, OccupyingConstructionObject;

    // Drops the fraction: 3.9 is column 3.
    int Column() const { return TruncateToInt(Position.x); }
    int Row() const { return TruncateToInt(Position.y); }
    void SetColumn(int column) { Position.x = static_cast<float>(column); }
    void SetRow(int row) { Position.y = static_cast<float>(row); }

    void Fields(FieldList& field) override;
};

}  // namespace gh
