#pragma once

#include <vector>

#include "engine/view/Renderer.h"

namespace gh {

class Sprite;

// Sprites of one material that are drawn together, in the order of their draw layers:  batch material=PATH
class SpriteBatch : public Renderer {
public:
    void Add(Sprite& sprite);  // Takes it out of any other batch.
    void Remove(Sprite& sprite);
    static void Release(Sprite& sprite);  // From whichever batch has it.
    void Sort();
    std::vector<Sprite*> Sprites() const;

    RendererKind Kind() const override { return RendererKind::SkinnedMesh; }

private:
    std::vector<Ref<Sprite>> sprites_;
};

}  // namespace gh
