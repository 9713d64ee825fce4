#include "ui/icons/PortraitIcon.h"

#include <cmath>
#include <utility>

#include "app/Game.h"
#include "core/UtilUI.h"
#include "data/QFElementSO.h"
#include "engine/controls/Sprite.h"
#include "ui/widgets/ZOR_SMSprite_Connector.h"

namespace gh {

Sprite& PortraitIcon::Portrait() {
    if (portrait_) return *portrait_;
    GameObject* copied = Object().FindOptional("Sprite");
    GameObject& object = copied ? *copied : GameObject::Create("Sprite", &Object());
    object.localPosition = {0, 0, -1};
    object.layer = Object().layer;
    portrait_ = object.GetOrAddComponent<Sprite>();
    portrait_->SetSize(kBaseSize);
    portrait_->hidden = true;
    object.GetOrAddComponent<ZOR_SMSprite_Connector>();
    return *portrait_;
}

void PortraitIcon::ShowPortrait(ZORIconCreater::Types atlases, std::optional<int32_t> imgId) {
    GameObject& object = Portrait().Object();
    Portrait().hidden = !imgId;
    object.SetActive(imgId.has_value());
    const float width = m_bInversed ? -kBaseSize.x : kBaseSize.x;
    if (imgId) ZORIconCreater::SetZORArrayIcon(atlases, &object, *imgId, width, kBaseSize.y);
    IconParts::Scale(&object, Scale().x, Scale().y);
}

void PortraitIcon::SetSize(float x, float y) {
    ElementIcon::SetSize(x, y);
    IconParts::Scale(&Portrait().Object(), Scale().x, Scale().y);
}

void PortraitIcon::SetInverse(bool bInverse) {
    m_bInversed = bInverse;
    Portrait().width = std::copysign(Portrait().width, bInverse ? -1.f : 1.f);
    SetSize(iconSize.x, iconSize.y);  // A mark may turn with the picture.
}

void PortraitIcon::Clear() {
    ShowPortrait({}, std::nullopt);
    if (m_bInversed) SetInverse(false);
    ElementIcon::Clear();
}

void PortraitIcon::TakeForList(std::shared_ptr<QFElementSO> element) {
    m_element = std::move(element);
    Util::SetLayer_UI_Stuff(Object(), Game::modelessLayer);
}

void PortraitIcon::TakePreloaded() {
    if (!m_element) return;
    m_element = PreloadedOrShown();
    Redraw(Game::modelessUILayer);
}

bool PortraitIcon::IsPreloadedAnother() const {
    return m_element && m_preload ? m_element->id != m_preload->id : m_element != m_preload;
}

}  // namespace gh
