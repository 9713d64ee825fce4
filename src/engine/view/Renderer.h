#pragma once

#include <memory>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/view/Material.h"

namespace gh {

// Effects are shown and hidden by the kind of their renderers. Sprites, texts and skeletons count as Mesh.
enum class RendererKind { Mesh, SkinnedMesh, Trail, Particles };

// Base of everything that is drawn. Its words in a template: `order=7`, `rendered=false`, `tint=#808080`,
// `neutral=0.5`, `shader=NAME`, `queue=3000`, `material=PATH`, `texture=PATH`.
class Renderer : public Component {
public:
    // Whether it is drawn. Apart from Component::Enabled, so that what is hidden keeps working.
    bool rendererEnabled = true;
    int sortingOrder = 0;  // A greater order draws on top, whatever the depth.

    virtual RendererKind Kind() const { return RendererKind::Mesh; }
    bool IsRendered() const { return rendererEnabled && Object().ActiveInHierarchy(); }

    virtual Bounds LocalBounds() const { return {}; }
    Bounds WorldBounds() const;

    // The colour that a clip's keys set: its own if it has one, else that of its own material.
    virtual Color& MainColor() { return OwnMaterial().color; }

    // What it is painted with, for reading: plain white when it has no material.
    const Material& CurrentMaterial() const;
    // For changing this renderer alone: the first call makes its own copy of the shared material.
    Material& OwnMaterial();
    bool HasOwnMaterial() const { return paint_.own != nullptr; }
    const std::shared_ptr<Material>& SharedMaterial() const { return paint_.shared; }
    void SetSharedMaterial(std::shared_ptr<Material> material);  // Drops the own copy. May be none.

    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

protected:
    // For the ReadWords of derived classes. Answers whether the word was one of the material's.
    bool ReadMaterialWord(const TemplateWord& word);

private:
    // A copy shares what is shared and gets a copy of what is the original's own.
    struct Paint {
        std::shared_ptr<Material> shared;
        std::unique_ptr<Material> own;

        Paint& operator=(const Paint& other);
    };

    Paint paint_;
};

// The box along the world's axes around a box of the object's space.
Bounds BoundsInWorld(const GameObject& object, const Bounds& local);

}  // namespace gh
