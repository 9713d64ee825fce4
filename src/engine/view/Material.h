#pragma once

#include <memory>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"

namespace gh {

class Texture;
struct TemplateWord;

// How a renderer is painted.
class Material : public Asset {
public:
    static constexpr int kQueueOfShader = -1;

    Color color;
    std::shared_ptr<Texture> mainTexture;
    std::string shader = "Sprite/Vertex Colored";
    int renderQueue = kQueueOfShader;

    // Takes `tint=`, `texture=`, `shader=` or `queue=`; answers whether the word was one of these.
    bool ReadWord(const TemplateWord& word);
};

}  // namespace gh
