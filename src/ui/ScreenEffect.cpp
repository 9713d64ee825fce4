#include "ui/ScreenEffect.h"

#include "app/ContentsManager.h"
#include "engine/scene/Template.h"

namespace gh {

Ref<GameObject> PlayScreenEffect(GameObject& place, std::string_view path, float depth) {
    const auto model = ContentsManager::Load<Template>(path);
    if (!model) return nullptr;
    GameObject& effect = model->Instantiate(&place);
    effect.localPosition = {0, 0, depth};
    return effect;
}

}  // namespace gh
