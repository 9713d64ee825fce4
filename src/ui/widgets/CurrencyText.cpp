/*
 * Shows an icon and an amount side by side, centred as a pair: a cost, a gain, a price or what the
 * player owns. Apart from a price text, the setters go through Show, which stores the goods and
 * size, makes the icon and lays both out. Costs and the live owned amount add a comparison, run at
 * once and again whenever the component is enabled, so that they follow what the player has by
 * then. Show drops the previous comparison, so Compare has to come after it.
 */
#include "ui/widgets/CurrencyText.h"

#include <string>
#include <utility>

#include "core/UtilScene.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/display/Sign.h"
#include "engine/scene/FieldList.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/items/ItemIcon.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/TextColors.h"

namespace gh {
namespace {

const TemplateComponent<CurrencyText> registered("CurrencyText");

using Goods = QFGoodsTypeInstance;

constexpr float kGap = 10;
constexpr float kIconAspect = 0.9f;

std::string AmountText(int64_t amount) {
    return Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, static_cast<double>(amount));
}

std::string OwnedText(int64_t amount) {
    return Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::AMOUNT, static_cast<double>(amount));
}

// A ticket beside a number is too small for its marks, and its glow would outshine it.
void ShowAsCurrency(ItemIcon& ticket) {
    ticket.MarkSummonScrollQuality(false);
    if (GameObject* glow = ticket.ItemSpriteObj().FindOptional("glow")) glow->SetActive(false);
}

// The limits belong to the smaller class: 70 is still small, and 35 is a thumbnail.
Goods::ITEM_UISIZE_TYPE SizeClassFor(float height) {
    if (height > 70) return Goods::ITEM_UISIZE_TYPE_MIDDLE;
    return height > 35 ? Goods::ITEM_UISIZE_TYPE_SMALL : Goods::ITEM_UISIZE_TYPE_THUMBNAIL;
}

}  // namespace

void CurrencyText::SetCost(QFGoodsType::Type goods, int64_t cost) {
    SetCost(goods, cost, costText().characterSize);
}

void CurrencyText::SetCost(QFGoodsType::Type goods, int64_t cost, float fontSize) {
    SetCost(goods, cost, 0, fontSize);
}

void CurrencyText::SetCost(QFGoodsType::Type goods, int64_t cost, int32_t rscId, float fontSize) {
    Show(goods, rscId, AmountText(cost), fontSize);
    // Kept once, before the first comparison can change the colour; taken later, it might be the
    // colour for too few.
    if (!usualColor_) usualColor_ = costText().color;
    Compare([this, goods, cost, rscId] {
        // Goods without an owned amount count as affordable and keep the usual colour.
        const auto owned = Goods::OwnedAmount(goods, rscId);
        costText().color = owned && *owned < cost ? shortColor_ : *usualColor_;
    });
}

void CurrencyText::SetCostRange(QFGoodsType::Type goods, int64_t mincost, int64_t maxcost, float fontSize) {
    SetCost(goods, mincost, fontSize);
    const auto owned = Goods::OwnedAmount(goods);
    // For 100 to 300, owning 200 puts kTooLittle before the upper amount. Owning 50 needs no mark,
    // since SetCost has already coloured the whole text, and 300 covers both.
    const bool endsEarly = owned && *owned >= mincost && *owned < maxcost;
    // Replaces the text that SetCost has set, so the layout must be done again. Enabling later
    // renews only the colour; the mark stays as of this call.
    costText().SetText(Format("{0} ~ {1}{2}", AmountText(mincost), endsEarly ? kTooLittle : "", AmountText(maxcost)));
    UpdatePosition();
}

void CurrencyText::SetCostRange(QFGoodsType::Type goods, int64_t mincost, int64_t maxcost) {
    SetCostRange(goods, mincost, maxcost, costText().characterSize);
}

void CurrencyText::SetGain(QFGoodsType::Type goods, int64_t amount) {
    Show(goods, 0, AmountText(amount), costText().characterSize);
}

void CurrencyText::SetPriceText(std::string_view price) {
    RemoveIcon();
    // Otherwise the next enabling would write or colour this text for the earlier goods.
    comparison_ = {};
    // With NONE, UpdateCost makes no icon in Start either, and the width of 0 takes the icon's
    // room and gap out of the layout.
    type = QFGoodsType::Type::NONE;
    size.x = 0;
    costText().SetText(price);
    if (usualColor_) costText().color = *usualColor_;
    UpdatePosition();
}

void CurrencyText::SetOwned(QFGoodsType::Type goods) {
    Show(goods, 0, "", costText().characterSize);
    Compare([this, goods] {
        // An amount that is not known is shown as 0.
        costText().SetText(OwnedText(Goods::OwnedAmount(goods).value_or(0)));
        UpdatePosition();
    });
}

void CurrencyText::SetOwned(QFGoodsType::Type goods, int64_t amount, int32_t rscId) {
    Show(goods, rscId, OwnedText(amount), costText().characterSize);
}

void CurrencyText::SetOwnedOf(QFGoodsType::Type goods, int64_t cost, float fontSize, int32_t rscId) {
    const int64_t owned = Goods::OwnedAmount(goods, rscId).value_or(0);
    SetCost(goods, cost, rscId, fontSize);
    // After SetCost, which writes only the cost but decides the colour. Owning 3 of 10 reads
    // "3/10"; the owned number is not renewed on enabling.
    costText().SetText(Format("{0}/{1}", owned, cost));
    UpdatePosition();
}

void CurrencyText::TellOn(GameObject& caption, QFGoodsType::Type goods, int64_t cost, int32_t rscId) {
    Says::On(caption, Format("{{0}}, {0} {1}", Goods::GetGoodsName(goods, rscId), AmountText(cost)));
}

void CurrencyText::Compare(std::function<void()> comparison) {
    comparison_ = std::move(comparison);
    comparison_();
}

void CurrencyText::OnEnable() {
    if (comparison_) comparison_();
}

void CurrencyText::Show(QFGoodsType::Type goods, int32_t rscId, std::string_view amount, float fontSize) {
    // Cleared first, so that an old comparison cannot act on the new goods.
    comparison_ = {};
    type = goods;
    rsc_id = rscId;
    // Set before the two updates: UpdateCost picks the icon class by the height, and
    // UpdatePosition uses the width. A font size of 40 gives 36 by 40 and the small class.
    size = {kIconAspect * fontSize, fontSize};
    costText().SetText(amount);
    costText().characterSize = fontSize;
    UpdateCost();
    UpdatePosition();
}

void CurrencyText::UpdateCost() {
    if (type == QFGoodsType::Type::NONE) return;
    RemoveIcon();
    GameObject* icon = Goods::CreateGoodsIconSprite(type, SizeClassFor(size.y), rsc_id);
    if (!icon) return;
    itemIcon = icon->GetComponent<ItemIcon>();
    icon->SetParentKeepLocal(&iconParentTrans());
    icon->localPosition = {};
    icon->localScale = Vector3::One();
    if (itemIcon) ShowAsCurrency(*itemIcon);
    Util::SetLayer_ChildrenObjects(*icon, iconParentTrans().layer);
}

void CurrencyText::RemoveIcon() {
    if (itemIcon) {
        // The icon gives back what it holds before its object is destroyed below.
        itemIcon->ReleaseObject();
        itemIcon->Clear();
    }
    itemIcon = nullptr;
    for (GameObject* icon : iconParentTrans().Children()) icon->DestroyImmediate();
}

void CurrencyText::UpdatePosition() {
    // Real money has no picture; its sign is a text.
    const auto* currency = iconParentTrans().FindOptional<SpriteText>("currency");
    const float iconWidth = currency ? currency->TotalWidth() : size.x;
    const float gap = iconWidth > 0 ? kGap : 0;
    // The text gets what icon and gap leave of the room. This must come before its width is
    // measured, since the limit can change it.
    if (room_ > 0) costText().maxWidth = room_ - iconWidth - gap;
    const float textWidth = costText().ShownWidth() * costText().Object().localScale.x;
    // An icon of 36, the gap of 10 and a text of 54 make 100, so left is -50, the icon's centre
    // lies at -32 and the text begins at -4.
    const float left = -(iconWidth + gap + textWidth) / 2;
    iconParentTrans().localPosition = {left + iconWidth / 2, 0, -1};
    costText().Object().localPosition = {left + iconWidth + gap, 0, -1};
}

std::string CurrencyText::InWords() const {
    std::string goods = Goods::GetGoodsName(type, rsc_id);
    const auto* picture = iconParentTrans().GetComponentInChildren<Sprite>();
    if (goods.empty() && picture) goods = Sign::WordsFor(picture->picture);  // Not all have a text of their own.
    // The colour is the only sign of a shortage on the screen, so it is read back here to be put
    // into words.
    return (goods.empty() ? "" : goods + " ") + costText().PlainText() +
           (costText().color == shortColor_ ? ", too few" : "");
}

LayoutShape CurrencyText::Shape() const {
    constexpr Vector2 kUsualRoom{150, 40};
    return {LayoutShape::Kind::Other, room_ > 0 ? Vector2{room_, kUsualRoom.y} : kUsualRoom, /*hasOwnSize=*/true};
}

void CurrencyText::Fields(FieldList& field) {
    field("short", shortColor_);
    field.Copied(room_);
}

void CurrencyText::Start() {
    UpdateCost();
    UpdatePosition();
}

SpriteText& CurrencyText::costText() const {
    return Get<SpriteText>("Text");
}

GameObject& CurrencyText::iconParentTrans() const {
    return Get("Icons");
}

}  // namespace gh
