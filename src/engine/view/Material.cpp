#include "engine/view/Material.h"

#include "engine/assets/Resources.h"
#include "engine/scene/TemplateWord.h"
#include "engine/view/Texture.h"

namespace gh {

bool Material::ReadWord(const TemplateWord& word) {
    if (word.key == "tint") {
        ReadValue(word.value, color);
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
