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
    float neutral = 1;  // The value of each channel that changes nothing; more than that brightens.
    std::shared_ptr<Texture> mainTexture;
    std::string shader = "Sprite/Vertex Colored";
    int renderQueue = kQueueOfShader;

    Color Tint() const;  // The colour in shares of the neutral one.

    // Takes `tint=`, `neutral=`, `texture=`, `shader=` or `queue=`; answers whether the word was one of these.
    bool ReadWord(const TemplateWord& word);
};

}  // namespace gh
