/*
 * Both queries collect what ForEachHit reports, one keeping the nearest hit and the other all of
 * them.
 */
#include "engine/view/Physics.h"

namespace gh::Physics {

std::optional<RaycastHit> Raycast(const Ray& ray, LayerMask mask) {
    std::optional<RaycastHit> nearest;
    ForEachHit(ray, mask, [&](const RaycastHit& hit) {
        // With equal distances the hit visited first stays.
        if (!nearest || hit.distance < nearest->distance) nearest = hit;
    });
    return nearest;
}

std::vector<RaycastHit> RaycastAll(const Ray& ray, LayerMask mask) {
    std::vector<RaycastHit> hits;
    ForEachHit(ray, mask, [&](const RaycastHit& hit) { hits.push_back(hit); });
    return hits;
}

}  // namespace gh::Physics
