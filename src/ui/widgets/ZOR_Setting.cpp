/*
 * Puts the icon named by its fields on the object's own sprite, or takes it off, by methods that
 * are also registered under their names. LoadTexture leaves the work to ZORIconCreater, so the
 * atlas of zorType must be registered by then.
 */
#include "ui/widgets/ZOR_Setting.h"

#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/MethodList.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {
namespace {

const TemplateComponent<ZOR_Setting> registered("ZOR_Setting");

}  // namespace

void ZOR_Setting::LoadTexture() {
    auto& sprite = Get<Sprite>("");
    // Kept aside because the connector centres the anchor whenever it applies a frame.
    const Anchor anchor = sprite.anchor;
    ZORIconCreater::SetForcedZORIcon(zorType, &Object(), imageName, sprite.width, sprite.height);
    sprite.anchor = anchor;
}

void ZOR_Setting::RemoveTexture() {
    auto& sprite = Get<Sprite>("");
    sprite.SetSharedMaterial(nullptr);
    sprite.picture.clear();
    sprite.frameSign.clear();
    // Without a material the connector's Refresh returns early, so it cannot bring the picture
    // back by itself.
    if (auto* connector = GetComponent<ZOR_SMSprite_Connector>()) {
        connector->frameAsset = nullptr;
        connector->material = nullptr;
    }
}

void ZOR_Setting::OnAdded() {
    Object().GetOrAddComponent<Sprite>();
}

void ZOR_Setting::Fields(FieldList& field) {
    field("imageName", imageName);
    field("zorType", zorType);
}

void ZOR_Setting::Methods(MethodList& method) {
    method("LoadTexture", &ZOR_Setting::LoadTexture);
    method("RemoveTexture", &ZOR_Setting::RemoveTexture);
}

}  // namespace gh
