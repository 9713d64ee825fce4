#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Layers.h"

namespace gh {
class BoxCollider;
class Camera;
class TextMesh;
}  // namespace gh

namespace gh::Util {

// --- Finding and making objects
// The component at the path; none when the object, the child or the component is absent.
template <class T>
T* GetFindObject(const GameObject* obj, std::string_view path) {
    return obj ? obj->Find<T>(path) : nullptr;
}
// An instance under its template's plain name. Raises NullReferenceError when the template does not load.
GameObject& CreateObjectFromPrefab(std::string_view path);
void MakeParentChild(GameObject& parent, GameObject& Child);

// --- Rays
// Of the tagged objects that the ray hits, the one that stands nearest to where it is hit. In spite of its name, the
// mask holds the layers that can be hit.
GameObject* SearchRaycastObjectByTag(const Ray& ray, std::string_view tag, LayerMask ignoreMask = kAllLayers);
// The first hit on the named layer; the origin when there is none.
Vector3 HitPointOfRaycastObjectByLayer(const Ray& ray, std::string_view layer);

// --- Layers and drawing order
void SetLayer_ChildrenObjects(GameObject& rootObj, int layer);  // The whole tree, inactive objects too.
// Orders the active renderers of a tree by depth: one step before renderqueueid for each tenth of a unit further away.
void SetRenderQueue(const GameObject& tran, int32_t renderqueueid);
void ClearRenderQueue(const GameObject& tran);

// --- Measures
float GetWorldUnitsPerScreenPixel(const Camera& cam);
// -1 when the child's box lies wholly below the owner's, 1 when wholly above, else 0. Scale plays no part.
int32_t GetOffsetByBoxCollider(const BoxCollider& owner, const BoxCollider& child);
Bounds BoundOfTextmesh(const TextMesh& textmesh);

// --- Hooks for debugging; they have no effect
inline void PrinttMeshObjectAll() {}
inline void PrinttMeshObject(std::span<GameObject* const> /*obs*/) {}

}  // namespace gh::Util
