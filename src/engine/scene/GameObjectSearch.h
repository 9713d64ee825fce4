/*
 * Finds objects by path and components by class. The path look-ups are layered: FindOptional
 * searches, Find adds a note of a miss, and Get adds the error. The searches over all scenes are
 * the ones over children, begun at Top(), so they share the same order and the same treatment of
 * inactive objects.
 */
#pragma once

// The bodies of GameObject's member templates. Include GameObject.h instead.

#include "engine/scene/GameObject.h"

namespace gh {

// Component is only declared here, so what it can is left to the calls.
template <class T, class Declared>
T* PartOf(const Declared& component) {
    // The type of component depends on a template parameter, so without the word template the <
    // would be read as less-than.
    return component.template As<T>();
}

template <class T>
T* GameObject::FindOptional(std::string_view path) const {
    GameObject* child = FindChild(path);
    // The choice must fall at compile time: for a component class, returning child as a T* would
    // not compile.
    if constexpr (std::same_as<T, GameObject>) {
        return child;
    } else {
        return child ? child->GetComponent<T>() : nullptr;
    }
}

template <class T>
T* GameObject::Find(std::string_view path) const {
    T* found = FindOptional<T>(path);
    if (!found) NoteMissing(path, typeid(T));
    return found;
}

template <class T>
T& GameObject::Get(std::string_view path) const {
    // The search goes through Find, so a miss is noted before the error is raised.
    T* found = Find<T>(path);
    if (!found) ThrowMissing(path, typeid(T));
    return *found;
}

template <class T>
T& GameObject::AddComponent() {
    return static_cast<T&>(AddComponent(ComponentKind::Of<T>()));
}

template <class T>
T& GameObject::GetOrAddComponent() {
    T* found = GetComponent<T>();
    return found ? *found : AddComponent<T>();
}

template <class T>
T* GameObject::GetComponent() const {
    for (const auto& component : components_) {
        if (auto* found = PartOf<T>(*component)) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> GameObject::GetComponents() const {
    std::vector<T*> all;
    for (const auto& component : components_) {
        if (auto* found = PartOf<T>(*component)) all.push_back(found);
    }
    return all;
}

template <class T>
T* GameObject::GetComponentInParent() const {
    // The active flags are not tested on the way up, so a component on an inactive ancestor is
    // found too.
    for (const GameObject* object = this; object; object = object->parent_) {
        if (T* found = object->GetComponent<T>()) return found;
    }
    return nullptr;
}

template <class T>
T* GameObject::GetComponentInChildren(Inactive inactive) const {
    // Returning here passes over the whole subtree, not just this object.
    if (inactive == Inactive::Skipped && !activeInHierarchy_) return nullptr;
    if (T* found = GetComponent<T>()) return found;
    // Depth comes first: a match on a grandchild below the first child wins over one on the second
    // child itself.
    for (const auto& child : children_) {
        if (T* found = child->GetComponentInChildren<T>(inactive)) return found;
    }
    return nullptr;
}

template <class T, class Visitor>
void GameObject::ForEachInChildren(Visitor&& visit, Inactive inactive) const {
    if (inactive == Inactive::Skipped && !activeInHierarchy_) return;
    for (const auto& component : components_) {
        if (auto* found = PartOf<T>(*component)) visit(*found);
    }
    // The visitor is handed on as an lvalue, not forwarded, because every later child needs it as
    // well.
    for (const auto& child : children_) child->ForEachInChildren<T>(visit, inactive);
}

template <class T>
std::vector<T*> GameObject::GetComponentsInChildren(Inactive inactive) const {
    std::vector<T*> all;
    ForEachInChildren<T>([&](T& found) { all.push_back(&found); }, inactive);
    return all;
}

template <class T>
T* GameObject::FindComponentInScenes() {
    return Top().GetComponentInChildren<T>();
}

template <class T>
std::vector<T*> GameObject::FindComponentsInScenes() {
    return Top().GetComponentsInChildren<T>();
}

template <class T, class Visitor>
void GameObject::ForEachInScenes(Visitor&& visit) {
    Top().ForEachInChildren<T>(visit);
}

}  // namespace gh
