#pragma once

#include <optional>
#include <span>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

class BoxCollider;
class Renderer;

struct RaycastHit {
    Vector3 point, normal;
    float distance = 0;
    BoxCollider* collider = nullptr;
};

// A box that rays can hit (Physics.h) while it is enabled on an active object. It may be flat.
//
//     Ground   collider 2000x1200 center=0,100
class BoxCollider : public Component {
public:
    // The enabled colliders on active objects, in no fixed order. Good until one is switched on or off.
    static std::span<BoxCollider* const> All();

    // In its object's space.
    Bounds LocalBox() const;
    Vector3 Center() const { return LocalBox().center; }
    Vector3 Size() const { return LocalBox().size; }
    void SetCenter(Vector3 center);
    void SetSize(Vector3 size);
    // From now on the box is the local bounds of this renderer of the same object, until a centre or a size is set.
    void Follow(Renderer& shape);

    Bounds WorldBounds() const;
    // Where the ray enters the box. A ray that starts inside does not hit it.
    std::optional<RaycastHit> Raycast(const Ray& ray);

    void OnEnable() override;
    void OnDisable() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    void SetBox(Bounds box);

    Bounds box_{{}, Vector3::One()};
    Ref<Renderer> shape_;
    size_t place_ = 0;  // In All().
};

}  // namespace gh
