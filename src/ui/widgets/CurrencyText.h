#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "data/schema/QFGoodsType.h"
#include "engine/layout/Fitted.h"
#include "engine/scene/Component.h"
#include "engine/words/Told.h"

namespace gh {

class ItemIcon;
class SpriteText;

// A price: the icon of the goods on the child "Icons" and the amount on the child "Text", centred on its object as one
// group. It is red while the player has less, and gets smaller where its room is narrow. It can be set before it has
// woken.
//
//     Buy_Button    .purchase
//       Text        .caption key=Common_Buy
//       Cost        .cost                           Get<CurrencyText>("Buy_Button/Cost").SetCost(CRYSTAL, 100);
class CurrencyText : public Component, public Fitted, public Told {
public:
    Vector2 size{27, 30};                              // Of the icon's frame.
    QFGoodsType::Type type = QFGoodsType::Type::NONE;  // NONE leaves the icon as it is.
    int32_t rsc_id = 0;                                // Of a specific item; 0 for the type's own icon.

    void SetCost(QFGoodsType::Type goods, int64_t cost);  // In the size that the template gives.
    void SetCost(QFGoodsType::Type goods, int64_t cost, float fontSize);
    void SetCost(QFGoodsType::Type goods, int64_t cost, int32_t rscId, float fontSize);
    void SetCostRange(QFGoodsType::Type goods, int64_t mincost, int64_t maxcost);
    void SetCostRange(QFGoodsType::Type goods, int64_t mincost, int64_t maxcost, float fontSize);
    void SetGain(QFGoodsType::Type goods, int64_t amount);  // What a sale brings.
    void SetPriceText(std::string_view price);              // In money or free: without an icon.
    void SetOwned(QFGoodsType::Type goods);                 // What the player has, beside a purchase.
    void SetOwned(QFGoodsType::Type goods, int64_t amount, int32_t rscId);
    void SetOwnedOf(QFGoodsType::Type goods, int64_t cost, float fontSize, int32_t rscId = 0);  // Both: "12/30".

    // Adds a price to a button's caption for those who read the screen, where the window shows it elsewhere.
    static void TellOn(GameObject& caption, QFGoodsType::Type goods, int64_t cost, int32_t rscId = 0);

    void UpdateCost();  // Makes the icon anew.
    void UpdatePosition();

    std::string InWords() const override;

    LayoutShape Shape() const override;
    void FitInto(Vector2 room) override { room_ = room.x; }

    void Start() override;
    void OnEnable() override;  // The screen may come back from the shop.
    void Fields(FieldList& field) override;

private:
    SpriteText& costText() const;
    GameObject& iconParentTrans() const;
    void Show(QFGoodsType::Type goods, int32_t rscId, std::string_view amount, float fontSize);
    void RemoveIcon();
    void Compare(std::function<void()> comparison);

    std::function<void()> comparison_;  // Shows how much the player has.
    Ref<ItemIcon> itemIcon;
    std::optional<Color> usualColor_;
    Color shortColor_ = Color::Red();
    float room_ = 0;  // Its width; 0 for any.
};

}  // namespace gh
