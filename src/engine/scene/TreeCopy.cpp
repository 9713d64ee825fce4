/*
 * Copies an object tree in two passes over the original. The first builds the objects and
 * components and notes in copy_ where each original's copy is; the second copies the fields, when
 * references within the tree can already be led to their counterparts. The copy_ notes last just
 * as long as the copying.
 */
#include "engine/scene/TreeCopy.h"

#include <algorithm>

#include "engine/scene/FieldList.h"

namespace gh {

std::unique_ptr<GameObject> TreeCopy::Of(const GameObject& original) {
    std::unique_ptr<GameObject> copy(new GameObject(original.name));
    Into(original, *copy);
    return copy;
}

void TreeCopy::Into(const GameObject& original, GameObject& target) {
    // A destructor clears the notes even when copying throws. A stale copy_ would make
    // CounterpartOf redirect references to this copy later on.
    struct ForgetAtExit {
        const GameObject& original;
        ~ForgetAtExit() { Forget(original); }
    } forget{original};
    CopyShape(original, target);
    CopyFields(original);
}

void TreeCopy::CopyShape(const GameObject& original, GameObject& target) {
    original.copy_ = &target;
    target.tag = original.tag;
    target.layer = original.layer;
    target.localPosition = original.localPosition;
    target.localScale = original.localScale;
    target.localRotation = original.localRotation;
    target.activeSelf_ = original.activeSelf_;

    target.components_.reserve(original.components_.size());
    for (const auto& component : original.components_) target.Attach(*component->kind_).enabled_ = component->enabled_;
    target.children_.reserve(original.children_.size());
    for (const auto& child : original.children_) {
        CopyShape(*child, target.Adopt(std::unique_ptr<GameObject>(new GameObject(child->name))));
    }
}

void TreeCopy::CopyFields(const GameObject& original) {
    for (const auto& component : original.components_) {
        FieldList::Of(*component).Copy(*component, *CounterpartOf(component.get()));
    }
    for (const auto& child : original.children_) CopyFields(*child);
}

void TreeCopy::Forget(const GameObject& original) {
    original.copy_ = nullptr;
    for (const auto& child : original.children_) Forget(*child);
}

GameObject* TreeCopy::CounterpartOf(GameObject* object) {
    return object && object->copy_ ? object->copy_ : object;
}

// The copies are the last components of their object, in the same order.
Component* TreeCopy::CounterpartOf(Component* component) {
    if (!component || !component->object_->copy_) return component;
    const auto& originals = component->object_->components_;
    // Counting from the end passes over components that the target had before Into. With 3
    // originals and 5 components in the target, the first original is 3 from the end and leads to
    // index 2.
    const auto fromEnd = originals.end() - std::ranges::find(originals, component, &std::unique_ptr<Component>::get);
    return (component->object_->copy_->components_.end() - fromEnd)->get();
}

}  // namespace gh
