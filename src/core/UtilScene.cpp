/*
 * Creates objects from templates, finds them by ray, changes layers and drawing order over whole
 * trees and compares collider boxes. No state is kept between calls; results are written straight
 * to the objects passed in. SetRenderQueue overrides the queue of each renderer's own material,
 * and ClearRenderQueue hands the choice back to the shader.
 */
#include "core/UtilScene.h"

#include "app/ContentsManager.h"
#include "engine/base/Error.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "engine/view/Material.h"
#include "engine/view/Physics.h"
#include "engine/view/Renderer.h"
#include "engine/view/TextMesh.h"

namespace gh::Util {
namespace {

// The box's centre is an offset from its object's position. A centre at 1, a height of 4 and an
// object at 10 put the lower edge at 9.
float Bottom(const BoxCollider& box) {
    return box.Center().y - box.Size().y / 2 + box.Object().Position().y;
}

float Top(const BoxCollider& box) {
    return box.Center().y + box.Size().y / 2 + box.Object().Position().y;
}

}  // namespace

GameObject& CreateObjectFromPrefab(std::string_view path) {
    const auto prefab = ContentsManager::Load<Template>(path);
    if (!prefab) throw NullReferenceError(Format("there is no template {0}", path));
    GameObject& object = prefab->Instantiate();
    object.name = prefab->Root().name;
    return object;
}

void MakeParentChild(GameObject& parent, GameObject& Child) {
    Child.SetParent(&parent);
}

GameObject* SearchRaycastObjectByTag(const Ray& ray, std::string_view tag, LayerMask ignoreMask) {
    // Stays null, and is returned so, when no hit object carries the tag.
    GameObject* chosen = nullptr;
    Physics::ForEachHit(ray, ignoreMask, [&](const RaycastHit& hit) {
        GameObject& object = hit.collider->Object();
        if (object.tag != tag) return;
        if (chosen && Distance(chosen->Position(), hit.point) < Distance(object.Position(), hit.point)) return;
        chosen = &object;
    });
    return chosen;
}

Vector3 HitPointOfRaycastObjectByLayer(const Ray& ray, std::string_view layer) {
    const auto hit = Physics::Raycast(ray, MaskOf(layer));
    return hit ? hit->point : Vector3{};
}

void SetLayer_ChildrenObjects(GameObject& rootObj, int layer) {
    rootObj.layer = layer;
    for (int i = 0; i < rootObj.ChildCount(); ++i) SetLayer_ChildrenObjects(rootObj.Child(i), layer);
}

void SetRenderQueue(const GameObject& tran, int32_t renderqueueid) {
    constexpr float kStepsPerUnit = 10;
    const float z = tran.Position().z;
    tran.ForEachInChildren<Renderer>([&](Renderer& renderer) {
        // A renderer at z 5.5 under a root at z 5 gets -5 steps, so its queue is renderqueueid -
        // 5. Truncation goes toward zero, so depths less than a tenth from the root's share
        // renderqueueid itself.
        const float steps = (z - renderer.Object().Position().z) * kStepsPerUnit;
        renderer.OwnMaterial().renderQueue = TruncateToInt(steps) + renderqueueid;
    });
}

void ClearRenderQueue(const GameObject& tran) {
    tran.ForEachInChildren<Renderer>(
        [](Renderer& renderer) { renderer.OwnMaterial().renderQueue = Material::kQueueOfShader; });
}

float GetWorldUnitsPerScreenPixel(const Camera& cam) {
    return cam.WorldUnitsPerPixel();
}

int32_t GetOffsetByBoxCollider(const BoxCollider& owner, const BoxCollider& child) {
    // Both comparisons are strict, so boxes that merely touch give 0.
    if (Top(child) < Bottom(owner)) return -1;
    return Bottom(child) > Top(owner) ? 1 : 0;
}

Bounds BoundOfTextmesh(const TextMesh& textmesh) {
    return textmesh.WorldBounds();
}

}  // namespace gh::Util
