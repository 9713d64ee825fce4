#pragma once

#include "engine/base/PerRun.h"
#include "engine/scene/GameObject.h"

namespace gh {

// The one component of a class in the loaded scenes, searched for once and kept. None while there is none.
template <class T>
Ref<T> SceneSingleton() {
    struct Kept {
        Ref<T> component;
    };
    Ref<T>& kept = PerRun<Kept>().component;
    if (!kept) kept = GameObject::FindComponentInScenes<T>();
    return kept;
}

}  // namespace gh
