/*
 * Reads a material's template words one at a time and expresses its colour relative to the neutral
 * value.
 */
#include "engine/view/Material.h"

#include "engine/assets/Resources.h"
#include "engine/base/Error.h"
#include "engine/scene/TemplateWord.h"
#include "engine/view/Texture.h"

namespace gh {

Color Material::Tint() const {
    // Only alpha is held to 0..1; the other channels may pass 1 to brighten, as 1 over a neutral
    // 0.5 gives 2.
    return {color.r / neutral, color.g / neutral, color.b / neutral, Clamp01(color.a / neutral)};
}

bool Material::ReadWord(const TemplateWord& word) {
    if (word.key == "tint") {
        ReadValue(word.value, color);
    } else if (word.key == "neutral") {
        ReadValue(word.value, neutral);
        // Tint divides by this value. Written as a negation, the test refuses NaN too.
        if (!(neutral > 0)) throw FormatError("the neutral value lies above 0");
        // Keeps the tint at "no change", but discards an earlier tint=, which therefore has to
        // follow neutral=.
        color = {neutral, neutral, neutral, neutral};
    } else if (word.key == "texture") {
        mainTexture = Resources::Load<Texture>(word.value);
    } else if (word.key == "shader") {
        shader = word.value;
    } else if (word.key == "queue") {
        ReadValue(word.value, renderQueue);
    } else {
        return false;
    }
    return true;
}

}  // namespace gh
