#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

namespace gh {

class GameObject;

inline constexpr Vector3 kOffScreen{-10000, 0, 0};

// A scene object whose children wait to be used. Without its object a pool is empty and takes nothing.
class ScenePool {
public:
    ScenePool() = default;
    ScenePool(GameObject* object, Vector3 parking) : object_(object), parking_(parking) {}

    GameObject* Object() const { return object_; }
    explicit operator bool() const { return Object() != nullptr; }
    bool Has(std::string_view name) const;

    // These detach what they answer; none when there is none.
    GameObject* Take(std::string_view name) const;
    GameObject* TakeFirst() const;

    void Put(GameObject& idle) const;
    void PutUnscaled(GameObject& idle) const;                   // Whatever size its last place has given it.
    void Fill(std::string_view templatePath, int count) const;  // With copies that are named as their template.
    void DestroyAll() const;

private:
    Ref<GameObject> object_;
    Vector3 parking_;
};

// Content that a battle needs and does not get. It is logged the first time, and the battle goes on without it.
void ReportMissingOnce(const std::string& what);

}  // namespace gh
