#include "ui/SubMiniPopup.h"

#include <string>

#include "core/UtilScene.h"

namespace gh {

GameObject& SubMiniPopup::MakeObject(GameObject& anchor, std::string_view templateName) {
    GameObject& object = Util::CreateObjectFromPrefab("Prefabs/ModelessPopupUIs/" + std::string(templateName));
    object.SetParentKeepLocal(&anchor);
    object.localPosition = {0, 0, -1};
    object.localScale = Vector3::One();
    return object;
}

}  // namespace gh
