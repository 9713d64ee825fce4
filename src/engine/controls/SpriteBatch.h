#pragma once

#include <vector>

#include "engine/view/Renderer.h"

namespace gh {

class Sprite;

// Sprites of one material that are drawn together, in the order of their draw layers. They take its tint, and are
// hidden with it:  batch material=PATH   or   batch neutral=0.5 of=../Near,../Far
class SpriteBatch : public Renderer {
public:
    void Add(Sprite& sprite);  // Takes it out of any other batch.
    void Remove(Sprite& sprite);
    static void Release(Sprite& sprite);  // From whichever batch has it.
    void Sort();
    std::vector<Sprite*> Sprites() const;

    RendererKind Kind() const override { return RendererKind::SkinnedMesh; }
    void Awake() override;
    void Fields(FieldList& field) override;

private:
    std::vector<Ref<GameObject>> sources_;  // It begins with the sprites on and below these.
    std::vector<Ref<Sprite>> sprites_;
};

}  // namespace gh
