/*
 * Builds a currency icon from three objects: a sprite for the type, a frame and a text for the
 * amount. The frame and the amount are made once, on first need, while the sprite is replaced at
 * each refresh. SetItem does the whole round of clearing, drawing, layer and size; after Create or
 * a direct change of the fields, RefreshSprite has to be called to draw them.
 */
#include "features/items/AssetIcon.h"

#include "app/Game.h"
#include "core/UtilScene.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Layers.h"
#include "engine/text/Format.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

const TemplateComponent<AssetIcon> registered("AssetIcon");

}  // namespace

AssetIcon& AssetIcon::Create(QFGoodsType::Type type, int32_t quantity) {
    auto& icon = GameObject::Create("Asset Icon").AddComponent<AssetIcon>();
    icon.type = type;
    icon.qty = quantity;
    return icon;
}

// A screen may fill the icon before it has ever been active.
void AssetIcon::MakeParts() {
    // The frame stands for both parts, so Awake and the setters can all call this and only the
    // first call makes anything.
    if (m_itemFrame) return;
    m_itemFrame = IconParts::Take("Prefabs/AssetIconFrame", Object(), false);
    m_itemFrame->name = "Frame";
    m_marksObj = IconParts::Take("Prefabs/Mark/Mark_AssetAmount", Object(), false);
    // The sprite lies at -2, so the amount does not share its depth.
    m_marksObj->localPosition.z = -2.2f;
}

void AssetIcon::SetItem(QFGoodsType::Type goods, int32_t quantity) {
    Clear();
    type = goods;
    qty = quantity;
    RefreshSprite();
    // Layer and size come after the refresh, because the sprite is new and has had neither
    // applied.
    SetLayer(Game::modelessUILayer);
    SetSize(iconSize.x, iconSize.y);
}

void AssetIcon::RefreshSprite() {
    if (m_itemSprite) m_itemSprite->DestroyImmediate();
    m_itemSprite =
        QFGoodsTypeInstance::CreateGoodsIconSprite(type, QFGoodsTypeInstance::ITEM_UISIZE_TYPE_LARGE, 0, 0, 0,
                                                   /*isGlow=*/false, /*isCustom=*/false);
    if (m_itemSprite) {
        m_itemSprite->SetParentKeepLocal(&Object());
        m_itemSprite->localPosition = {0, 0, -2};
    }
    // This also makes the parts, which the next line needs. An amount of 0 or less hides the text.
    SetAssetAmount(qty >= 1);
    if (auto* amount = m_marksObj->GetComponentInChildren<SpriteText>(Inactive::Included); amount && qty >= 1)
        amount->SetText(Format("X{0}", qty));
}

void AssetIcon::Clear() {
    if (m_itemSprite) m_itemSprite->DestroyImmediate();
    // SetItem reads this back for its SetSize, which undoes any size set earlier.
    iconSize = {IconParts::kBaseSize, IconParts::kBaseSize};
    type = QFGoodsType::Type::NONE;
    qty = 0;
}

void AssetIcon::SetSize(float x, float y) {
    // The frame is measured against a size of its own: at 80.25 it is scaled by 0.5, while sprite
    // and amount are divided by kBaseSize.
    constexpr float kFrameSize = 160.5f;
    iconSize = {x, y};
    IconParts::Scale(m_itemSprite, x / IconParts::kBaseSize, y / IconParts::kBaseSize);
    IconParts::Scale(m_marksObj, x / IconParts::kBaseSize, y / IconParts::kBaseSize);
    IconParts::Scale(m_itemFrame, x / kFrameSize, y / kFrameSize);
}

void AssetIcon::SetAssetAmount(bool show) {
    MakeParts();
    m_marksObj->SetActive(show);
}

void AssetIcon::SetAssetFrame(bool show) {
    MakeParts();
    m_itemFrame->SetActive(show);
}

void AssetIcon::SetLayer(int layer) {
    Util::SetLayer_ChildrenObjects(Object(), layer);
}

void AssetIcon::SetLayer(std::string_view layerName) {
    SetLayer(NameToLayer(layerName));
}

void AssetIcon::SetHidden(bool bHide) {
    IconParts::Hide(Object(), bHide);
}

}  // namespace gh
