#pragma once

#include <cstdint>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "engine/scene/Component.h"

namespace gh {

class ItemIcon;
class SpriteText;

// A price: the icon of the goods on the child "Icons" and the amount on the child "Text", centred on its object as one
// group. It can be set before it has woken.
//
//     Buy_Button/Cost   at=0,0 use=Prefabs/Common/CurrencyText
class CurrencyText : public Component {
public:
    Vector2 size{27, 30};                              // Of the icon's frame.
    QFGoodsType::Type type = QFGoodsType::Type::NONE;  // NONE leaves the icon as it is.
    int32_t rsc_id = 0;                                // Of a specific item; 0 for the type's own icon.

    void SetCost(QFGoodsType::Type goods, int64_t cost, float fontSize);
    void SetCost(QFGoodsType::Type goods, int64_t cost, int32_t rscId, float fontSize);
    void SetCostRange(QFGoodsType::Type goods, int64_t mincost, int64_t maxcost, float fontSize);
    void SetColor(Color color);

    void UpdateCost();  // Makes the icon anew.
    void UpdatePosition();

    void Start() override;

private:
    SpriteText& costText() const;
    GameObject& iconParentTrans() const;
    void Show(QFGoodsType::Type goods, int32_t rscId, std::string_view amount, float fontSize);
    void RemoveIcon();

    Ref<ItemIcon> itemIcon;
};

}  // namespace gh
