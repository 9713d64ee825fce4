#include "features/items/ItemIcon.h"

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/scene/GameObject.h"

namespace gh {

void ItemIcon::ShowPicture(ZORIconCreater::ZOR_TYPE atlas, std::optional<int32_t> imgId, float share) {
    if (!m_itemSprite) return;
    m_itemSprite->SetActive(imgId.has_value());
    if (imgId) ZORIconCreater::SetZORIcon(atlas, m_itemSprite, *imgId, iconSize.x * share, iconSize.y * share);
}

void ItemIcon::FinishItem() {
    RefreshSprite();
    RefreshSpec();
    Util::SetLayer_ChildrenObjects(Object(), Game::modelessUILayer);
    SetLayer(Game::modelessUILayer);
    SetSize(iconSize.x, iconSize.y);
}

}  // namespace gh
