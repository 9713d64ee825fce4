#pragma once

#include <memory>

#include "engine/view/Mesh.h"
#include "engine/view/Renderer.h"

namespace gh {

// Shows a mesh. In a template, `mesh 120x80` is a rectangle around the object.
class MeshRenderer : public Renderer {
public:
    std::shared_ptr<Mesh> mesh;  // Copies of the object share it. May be none.

    Bounds LocalBounds() const override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

// The body of a model: `skinnedmesh`.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    RendererKind Kind() const override { return RendererKind::SkinnedMesh; }
};

}  // namespace gh
