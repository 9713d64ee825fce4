/*
 * Registers the tile component and binds its grid place, name and occupancy to the field names by
 * which a scene description can set them.
 */
#include "battle/presentation/ColliderTileInfo.h"

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<ColliderTileInfo> registered("ColliderTileInfo");

}  // namespace

void ColliderTileInfo::Fields(FieldList& field) {
    field("position", Position);
    field("goName", GOName);
    field("obstacle", ObstacleInPathfinding);
    field("occupied", Occupation);
    field("occupyingCollider", OccupyingColliderObject);
    field("occupyingConstruction", OccupyingConstructionObject);
}

}  // namespace gh
