#pragma once

#include <array>
#include <span>

#include "engine/view/Renderer.h"

namespace gh {

// The streak behind a projectile, through the places of its last frames:  trail width=18 color=#80C0FF
class TrailRenderer : public Renderer {
public:
    float width = 16;  // At its head.
    Color color;

    std::span<const Vector3> Places() const { return {places_.data(), count_}; }  // In the world, the newest first.

    RendererKind Kind() const override { return RendererKind::Trail; }
    Bounds LocalBounds() const override { return {{}, {width, width}}; }
    Color& MainColor() override { return color; }
    void LateUpdate() override;
    void OnDisable() override { count_ = 0; }
    void Fields(FieldList& field) override;

private:
    std::array<Vector3, 12> places_;
    size_t count_ = 0;
};

}  // namespace gh
