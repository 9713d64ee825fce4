#include "ui/SubMiniPopup.h"

#include <string>

#include "core/UtilScene.h"
#include "engine/words/Headed.h"

namespace gh {

GameObject& SubMiniPopup::MakeObject(GameObject& anchor, std::string_view templateName) {
    GameObject& object = Util::CreateObjectFromPrefab("Prefabs/ModelessPopupUIs/" + std::string(templateName));
    object.SetParentKeepLocal(&anchor);
    object.localPosition = {0, 0, -1};
    object.localScale = Vector3::One();
    object.AddComponent<Headed>();  // It is read by itself.
    return object;
}

}  // namespace gh
