#include "ui/icons/IconParts.h"

#include <string>

#include "core/QFObjectPoolManager.h"
#include "core/UtilScene.h"
#include "core/UtilUI.h"
#include "engine/base/Error.h"
#include "engine/controls/Graphic.h"

namespace gh {

GameObject& IconParts::Take(std::string_view path, GameObject& parent, bool pooled) {
    GameObject* part =
        pooled ? QFObjectPoolManager::Instance().GetGameObject(path) : &Util::CreateObjectFromPrefab(path);
    if (!part) throw NullReferenceError("There is no template " + std::string(path));
    Util::UnHideChildAll_Sprite_Text(*part);
    Util::UnClipChildAll_Sprite_Text(*part);
    part->SetParentKeepLocal(&parent);
    part->localPosition = {};
    part->localRotation = {};
    part->localScale = Vector3::One();
    return *part;
}

void IconParts::GiveBack(std::string_view path, GameObject* part, bool pooled) {
    if (!part) return;
    if (!pooled) return part->DestroyImmediate();
    Util::UnClipChildAll_Sprite_Text(*part);
    QFObjectPoolManager& pool = QFObjectPoolManager::Instance();
    pool.Create(path, 0);  // The part may be the first of its kind, made before its owner took to the pool.
    pool.Release(path, part, false);
}

void IconParts::Scale(GameObject* part, float x, float y) {
    if (part) part->localScale = {x, y, 1};
}

void IconParts::Hide(const GameObject& root, bool bHide) {
    root.ForEachInChildren<Graphic>([bHide](Graphic& graphic) { graphic.hidden = bHide; }, Inactive::Included);
}

}  // namespace gh
