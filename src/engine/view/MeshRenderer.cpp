/*
 * Gives an object a mesh to show, either set by code or built as a rectangle from a size in the
 * template.
 */
#include "engine/view/MeshRenderer.h"

#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<MeshRenderer> registeredMesh("mesh");
const TemplateComponent<SkinnedMeshRenderer> registeredSkinnedMesh("skinnedmesh");

// Corners run counterclockwise from the bottom left, and both triangles share the diagonal 0-2. A
// size of 120x80 spans -60 to 60 and -40 to 40.
Mesh Rectangle(Vector2 size) {
    const auto [x, y] = size / 2;
    return {.vertices = {{-x, -y}, {x, -y}, {x, y}, {-x, y}},
            .uv = {{0, 0}, {1, 0}, {1, 1}, {0, 1}},
            .colors = std::vector(4, Color::White()),
            .triangles = {0, 1, 2, 0, 2, 3}};
}

}  // namespace

Bounds MeshRenderer::LocalBounds() const {
    return mesh ? mesh->LocalBounds() : Bounds{};
}

void MeshRenderer::Fields(FieldList& field) {
    Renderer::Fields(field);
    field.Copied(mesh);
}

void MeshRenderer::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (const auto size = word.AsSize()) {
            // A new mesh each time, so whoever shares the former one keeps it unchanged.
            mesh = std::make_shared<Mesh>(Rectangle(*size));
        } else if (!ReadMaterialWord(word)) {
            word.Refuse();
        }
    }
}

}  // namespace gh
