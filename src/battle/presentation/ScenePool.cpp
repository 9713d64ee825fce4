/*
 * Keeps idle scene objects as children of one parent object, so the hierarchy itself is the stock
 * and no separate list exists. Taking an object detaches it, which also stops it from being handed
 * out twice. Putting it back makes it a child again and moves it to the parking position. Filling
 * adds parked copies of a template.
 */
#include "battle/presentation/ScenePool.h"

#include <set>

#include "app/ContentsManager.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

struct ReportedGaps : std::set<std::string> {};

GameObject* Detached(GameObject* object) {
    if (object) object->SetParent(nullptr);
    return object;
}

}  // namespace

bool ScenePool::Has(std::string_view name) const {
    return object_ && object_->FindOptional(name);
}

GameObject* ScenePool::Take(std::string_view name) const {
    return object_ ? Detached(object_->FindOptional(name)) : nullptr;
}

GameObject* ScenePool::TakeFirst() const {
    return object_ && object_->ChildCount() > 0 ? Detached(&object_->Child(0)) : nullptr;
}

void ScenePool::Put(GameObject& idle) const {
    if (object_) idle.SetParentKeepLocal(object_);
    idle.localPosition = parking_;
}

void ScenePool::PutUnscaled(GameObject& idle) const {
    Put(idle);
    idle.localScale = Vector3::One();
}

void ScenePool::Fill(std::string_view templatePath, int count) const {
    // A count below one leaves before the load, so it never reports a missing template.
    if (!object_ || count < 1) return;
    const auto original = ContentsManager::Load<Template>(templatePath);
    if (!original) return ReportMissingOnce("No template " + std::string(templatePath));
    for (int made = 0; made < count; ++made) {
        GameObject& copy = original->Instantiate(object_);
        // Has and Take search by name, so a copy must bear the name of the template's root.
        copy.name = original->Root().name;
        copy.localPosition = parking_;
    }
}

// The loop ends because each immediate destroy lowers the child count.
void ScenePool::DestroyAll() const {
    while (object_ && object_->ChildCount() > 0) object_->Child(object_->ChildCount() - 1).DestroyImmediate();
}

void ReportMissingOnce(const std::string& what) {
    if (PerRun<ReportedGaps>().insert(what).second) Log::Error(what);
}

}  // namespace gh
