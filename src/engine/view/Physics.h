#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Layers.h"
#include "engine/view/BoxCollider.h"

// Rays against the enabled colliders on the layers of a mask, at their present places and without a limit of distance.
namespace gh::Physics {

std::optional<RaycastHit> Raycast(const Ray& ray, LayerMask mask = kAllLayers);   // The nearest hit.
std::vector<RaycastHit> RaycastAll(const Ray& ray, LayerMask mask = kAllLayers);  // In no fixed order.

// All hits without allocating. The visitor must not switch colliders on or off.
template <class Visitor>
void ForEachHit(const Ray& ray, LayerMask mask, Visitor&& visit) {
    for (BoxCollider* collider : BoxCollider::All()) {
        if (!(mask & MaskOf(collider->Object().layer))) continue;
        if (const auto hit = collider->Raycast(ray)) visit(*hit);
    }
}

}  // namespace gh::Physics
