#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"
#include "ui/icons/IconParts.h"

namespace gh {

// Shows an amount of a currency in a frame.
//
//     Prize   .asset                  Get<AssetIcon>("Prize").SetItem(QFGoodsType::Type::GOLD, 250);
class AssetIcon : public Component {
public:
    Vector2 iconSize{IconParts::kBaseSize, IconParts::kBaseSize};
    QFGoodsType::Type type = QFGoodsType::Type::NONE;
    int32_t qty = 0;

    static AssetIcon& Create(QFGoodsType::Type type, int32_t quantity);  // On a new object, and not drawn yet.

    void SetItem(QFGoodsType::Type goods, int32_t quantity);  // At the base size.
    void RefreshSprite();
    void Clear();  // The frame and the amount stay.

    void SetSize(float x, float y);
    void SetAssetAmount(bool show);
    void SetAssetFrame(bool show);
    void SetLayer(int layer);
    void SetLayer(std::string_view layerName);
    void SetHidden(bool bHide);

    void Awake() override { MakeParts(); }

private:
    void MakeParts();

    Ref<GameObject> m_itemSprite, m_itemFrame, m_marksObj;
};

}  // namespace gh
