/*
 * Manages what a renderer is painted with, and its box in the world. A material may be shared
 * among renderers or be one renderer's own copy, and the own one takes precedence. OwnMaterial
 * makes that copy on demand, while SetSharedMaterial and template words end it.
 */
#include "engine/view/Renderer.h"

#include "engine/assets/Resources.h"
#include "engine/base/Error.h"
#include "engine/scene/FieldList.h"

namespace gh {

Bounds BoundsInWorld(const GameObject& object, const Bounds& local) {
    Bounds world{object.LocalToWorld(local.center), {}};
    for (int corner = 0; corner < 8; ++corner) {
        // Bits 0, 1 and 2 of the number choose the side in x, y and z: corner 5 is +x, -y, +z. All
        // eight are needed, since a rotation can make any of them the outermost.
        const Vector3 side{corner & 1 ? 0.5f : -0.5f, corner & 2 ? 0.5f : -0.5f, corner & 4 ? 0.5f : -0.5f};
        world.Encapsulate(object.LocalToWorld(local.center + local.size.Scaled(side)));
    }
    return world;
}

Renderer::Paint& Renderer::Paint::operator=(const Paint& other) {
    shared = other.shared;
    // The copy is made before the former own material is released, so assigning a paint to itself
    // does no harm.
    own = other.own ? std::make_unique<Material>(*other.own) : nullptr;
    return *this;
}

Bounds Renderer::WorldBounds() const {
    return BoundsInWorld(Object(), LocalBounds());
}

const Material& Renderer::CurrentMaterial() const {
    // One instance serves all renderers without a material, hence the const.
    static const Material plain;
    if (paint_.own) return *paint_.own;
    return paint_.shared ? *paint_.shared : plain;
}

Material& Renderer::OwnMaterial() {
    // Copies the plain material if nothing is shared, so this works without a material too.
    if (!paint_.own) paint_.own = std::make_unique<Material>(CurrentMaterial());
    return *paint_.own;
}

void Renderer::SetSharedMaterial(std::shared_ptr<Material> material) {
    paint_.shared = std::move(material);
    // An own copy left in place would hide the new shared one from CurrentMaterial.
    paint_.own = nullptr;
}

void Renderer::Fields(FieldList& field) {
    field("rendered", rendererEnabled);
    field("order", sortingOrder);
    field.Copied(paint_);
}

void Renderer::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!ReadMaterialWord(word)) word.Refuse();
    }
}

// What a template says makes a new shared material, so that its instances need no copies.
bool Renderer::ReadMaterialWord(const TemplateWord& word) {
    if (word.key == "material") {
        SetSharedMaterial(Resources::Load<Material>(word.value));
        if (!SharedMaterial()) throw FormatError("there is no material \"" + word.value + "\"");
        return true;
    }
    // Amending a copy spares the other renderers that share the material. It starts from the
    // current one, so successive words add up.
    Material amended = CurrentMaterial();
    if (!amended.ReadWord(word)) return false;
    SetSharedMaterial(std::make_shared<Material>(std::move(amended)));
    return true;
}

}  // namespace gh
