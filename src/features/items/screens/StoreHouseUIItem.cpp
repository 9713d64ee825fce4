/*
 * Draws one row of the storehouse: name, picture, limit, amount and the dark frame of a row that
 * cannot be used yet. Show sets what all rows have in common and then hands recipes, advanced
 * heroes and summon points to a method of their own. These run last and may override the common
 * settings, so the order within Show matters. Amounts are read from the player at each call, so a
 * row has to be shown again after a change.
 */
#include "features/items/screens/StoreHouseUIItem.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/ProgressBar.h"
#include "engine/words/Says.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/GrowthPreview.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/ItemIcon.h"
#include "features/items/StoreHouseGoods.h"
#include "features/items/StoreHouseItem.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// The row has room for two cores; ShowRecipe fills these places in the order of the recipe's
// materials.
constexpr std::array<std::string_view, 2> kCores{"MagicCube/Core1", "MagicCube/Core2"};

std::string NameOf(const StoreHouseItem& item) {
    // A recipe comes first, since it is named after the equipment it makes and not after its own
    // TYPE.
    if (const EquipmentCreateLegendary* recipe = item.Equip_Create_Legendary)
        return QFGoodsTypeInstance::GetGoodsName(EQUIPMENT_TICKET, recipe->ticket_equipment_id);
    if (item.TYPE == ADVANCES_FARMING) return LocalizedText::Get("Common_AdvancesFarmingPoint");
    // An advanced hero's row carries the hero's id in this field, so the name is looked up as that
    // of a unit.
    const bool isHero = item.Advances_Condition_RscId > 0;
    return QFGoodsTypeInstance::GetGoodsName(isHero ? UNIT_APPOINT : item.TYPE,
                                             isHero ? item.Advances_Condition_RscId : item.RSC_ID);
}

bool IsShort(const EquipmentCreateMaterial& cores) {
    return UserStat::MyStat().GetCoreAmountByGoodsType(QFGoodsType::Type{cores.cost_type}) < cores.cost_amount;
}

bool ShowHero(UnitIcon& icon, const std::shared_ptr<QFUnitInstance>& hero, bool isFragment) {
    // False tells the caller to hide the icon, which is left untouched when the hero has no data.
    if (!hero->RSC()) return false;
    icon.SetPlainUnit(hero);
    icon.MarkFragment(isFragment);
    return true;
}

}  // namespace

bool StoreHouseUIItem::ShowFragment(UnitIcon& icon, int32_t heroRscId) {
    return ShowHero(icon, HeroOfKind(heroRscId), /*isFragment=*/true);
}

void StoreHouseUIItem::ShowPicture(const GameObject& holder, const StoreHouseItem& item) {
    UnitIcon& hero = holder.Get<UnitIcon>("Hero");
    ItemIcon& thing = holder.Get<ItemIcon>("Item");
    const bool isHero = item.TYPE == UNIT_FRAGMENT || item.Advances_Condition_RscId > 0;
    // The && keeps rows without a hero from building one. For the others the result of drawing
    // decides whether the icon is seen.
    hero.Object().SetActive(isHero &&
                            (item.UNIT_FRAGMENT_RSC
                                 ? ShowFragment(hero, item.UNIT_FRAGMENT_RSC->img_id)
                                 : ShowHero(hero, GrowthPreview::OfAdvanced(item.Advances_Condition_RscId), false)));
    // Hidden before the early returns, so a hero or a row without a picture does not keep an item
    // drawn earlier.
    thing.Object().SetActive(false);
    if (isHero) return;
    const EquipmentCreateLegendary* recipe = item.Equip_Create_Legendary;
    // A recipe borrows the picture of equipment tickets, made from the id of the equipment it
    // yields.
    const StoreHouseGoods* goods = StoreHouseGoods::Find(recipe ? EQUIPMENT_TICKET : item.TYPE);
    if (!goods || !goods->make) return;
    thing.Object().SetActive(true);
    thing.SetItem(goods->make(recipe ? recipe->ticket_equipment_id : StoreHouseGoods::LimitedId(item)),
                  /*isCustom=*/item.TYPE == UNIT_TICKET_FRAGMENT);
}

void StoreHouseUIItem::Show(const StoreHouseItem& item) {
    const int32_t owned = StoreHouseGoods::Owned(item);
    const bool isFragment = item.TYPE == UNIT_FRAGMENT || item.TYPE == UNIT_TICKET_FRAGMENT;
    SetText("Text_Title", NameOf(item));
    // Emptied first, because some kinds of row never write it and would keep an earlier text.
    SetText("Text_Sub", "");
    SetActive("MagicCube", item.Equip_Create_Legendary != nullptr);
    SetActive("Icon/Make", item.Equip_Create_Legendary != nullptr);  // One tap does it.
    SetActive("SummonPointGauge", item.TYPE == ADVANCES_FARMING);
    SetActive("Icon/Sign", item.TYPE == ADVANCES_FARMING);
    // Fragments are dark below the price of one: 80 of 100 is dark, 100 of 100 is not. Unit
    // tickets are dark at none owned, other tickets never. ShowRecipe and ShowAdvance set this
    // again by their own rule.
    SetActive("Frame_bk", isFragment ? owned < item.QUANTITY : item.TYPE == UNIT_TICKET && owned < 1);
    ShowPicture(Get("Icon"), item);
    Says::On(Get("Icon"), item.TYPE == UNIT_TICKET_FRAGMENT ? " " : "");  // It shows the whole scroll.

    const StoreHouseGoods* goods = StoreHouseGoods::Find(item.TYPE);
    // A type without goods gets a default Action in place of a limit.
    SummonLimit::Show(*this, "Text_Limit_vorad", goods ? goods->limit : SummonLimit::Action{},
                      StoreHouseGoods::LimitedId(item));
    // Each special kind returns here, so the amount at the end is written just for fragments and
    // plain goods.
    if (item.Equip_Create_Legendary) return ShowRecipe(item);
    if (item.Advances_Condition_RscId > 0) return ShowAdvance(item);
    if (item.TYPE == ADVANCES_FARMING) return ShowSummonPoints();
    if (isFragment)
        SetText("Text_Sub", Format(item.TYPE == UNIT_FRAGMENT ? "{0}/{1}" : "{0} / {1}", owned, item.QUANTITY));
    else if (goods)
        SetText("Text_Sub", QFGoodsTypeInstance::GetGoodsAmountDisplay(
                                QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, owned));
}

void StoreHouseUIItem::ShowRecipe(const StoreHouseItem& item) const {
    const auto& cores = item.Equip_Create_Legendary->material_info;
    for (size_t i = 0; i < kCores.size(); ++i) {
        // A recipe with a single material hides the second place, and the test below keeps
        // cores[i] within the list.
        SetActive(kCores[i], i < cores.size());
        if (i < cores.size())
            Get<CurrencyText>(kCores[i]).SetOwnedOf(QFGoodsType::Type{cores[i].cost_type}, cores[i].cost_amount,
                                                    /*fontSize=*/22);
    }
    // Looks at all materials, not just the two on display, and replaces what Show had set.
    SetActive("Frame_bk", std::ranges::any_of(cores, IsShort));
}

// The next step is dark as long as something for it is missing.
void StoreHouseUIItem::ShowAdvance(const StoreHouseItem& item) const {
    const auto* hero = Game::advancesConditionDB().GetAdvancesConditionInstanceByRscId(item.Advances_Condition_RscId);
    // If the hero is not found, the text stays empty and the frame stays as Show left it.
    if (!hero) return;
    SetTextById("Text_Sub", "Common_AdvanceLv", hero->CurrentStep);
    SetActive("Frame_bk", !hero->IsAdvancesUnitCreate());
}

// Towards the next key to the soul dungeon.
void StoreHouseUIItem::ShowSummonPoints() const {
    const int32_t points = UserStat::MyStat().Gacha_Unit_Advance();
    const float price = UserStat::Gacha_Unit_Advance_Point();
    SetText("SummonPointGauge/GaugeBar/Text_Exp", Format("{0}/{1}", points, static_cast<int32_t>(price)));
    // A price of 0 gives an empty bar instead of a division by zero. With 150 points and a price
    // of 200 the bar stands at 0.75.
    Get<ProgressBar>("SummonPointGauge/GaugeBar").value = price > 0 ? static_cast<float>(points) / price : 0;
}

}  // namespace gh
