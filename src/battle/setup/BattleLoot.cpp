/*
 * Maps the type of a drop to a type of goods and to a way of drawing it, both taken from one
 * table. The two public icon methods differ only in size, layer and visibility; they meet in
 * CreateSprite, which has the icon made by the table's row, names it and puts it on its layer.
 * Money bags take a road of their own, where the amount rather than the table picks the template.
 * A new drop type needs a row here, or it has neither goods nor icon.
 */
#include "battle/setup/BattleLoot.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleLootFrames.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilScene.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/Template.h"
#include "engine/text/Format.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

namespace {

namespace drops {

using enum BattleLoot::DROP_TYPE;
using Goods = QFGoodsType::Type;

// Hero, Equipment and Jewel show the thing; Plain and Thumbnail the type of goods; Kind and Sized one row of that type.
enum class Icon { None, Hero, Equipment, Jewel, Plain, Thumbnail, Kind, Sized };

// The defaults are also the answer for a type without a row: no goods and no icon.
struct Row {
    BattleLoot::DROP_TYPE type = NONE;
    Goods goods = Goods::NONE;
    Icon icon = Icon::None;
};

// A row without a third value still gives its goods type, but CreateSprite returns null for it.
// RowOf takes the first match, so a second row for the same type would have no effect.
constexpr Row kRows[] = {
    {UNIT, Goods::UNIT_APPOINT, Icon::Hero},
    {EQUIPMENT, Goods::EQUIPMENT_APPOINT, Icon::Equipment},
    {JEWEL, Goods::JEWEL_APPOINT, Icon::Jewel},
    {UNIT_FRAGMENT, Goods::FRAGMENT, Icon::Thumbnail},
    {GOLD_BOX, Goods::GOLD, Icon::Plain},
    {ENERGY_BOX, Goods::ACTION_POINT, Icon::Plain},
    {BP_BOX, Goods::BATTLE_POINT, Icon::Plain},
    {FP_BOX, Goods::FRIEND_POINT, Icon::Plain},
    {CRYSTAL_BOX, Goods::CRYSTAL, Icon::Plain},
    {UNIT_TICKET, Goods::UNIT_TICKET, Icon::Kind},
    {EQUIPMENT_TICKET, Goods::EQUIPMENT_TICKET, Icon::Kind},
    {JEWEL_TICKET, Goods::JEWEL_TICKET, Icon::Kind},
    {UNIT_TICKET_FRAGMENT, Goods::UNIT_TICKET_FRAGMENT},
    {QUAD_CORE, Goods::CORE_QUAD},
    {PENTA_CORE, Goods::CORE_PENTA},
    {HEXA_CORE, Goods::CORE_HEXA},
    {MYTH_CORE, Goods::CORE_MYTH},
    {PET_POINT, Goods::PET_POINT},
    {PET_TICKET, Goods::PET_TICKET},
    {COSTUME_POINT, Goods::COSTUME_POINT},
    {UNIT_ADVANCES_SOUL, Goods::ADVANCES_SOUL, Icon::Kind},
    {RUNE, Goods::RUNE_APPOINT, Icon::Sized},
    {EQUIPMENT_POWERUP_TICKET, Goods::EQUIPMENT_POWERUP_TICKET, Icon::Kind},
    {POWERUP_STONE_BREAKOUT, Goods::POWERUP_STONE_BREAKOUT},
};

Row RowOf(BattleLoot::DROP_TYPE type) {
    const auto row = std::ranges::find(kRows, type, &Row::type);
    return row == std::end(kRows) ? Row{} : *row;
}

// The jewel exists only to tell the icon what to draw, so it carries a resource id and nothing
// else is set on it.
GameObject* CreateJewelIcon(int32_t rscId, float w, float h, int layer) {
    const auto jewel = std::make_shared<QFJewelInstance>();
    jewel->Set_RSC_ID(rscId);
    auto& icon = GameObject::Create({}).AddComponent<ItemIcon>();
    icon.SetUseObjectPool(false);
    icon.SetItem(jewel);
    icon.SetSize(w, h);
    icon.SetLayer(layer);
    icon.MarkJewelLv(false);
    return &icon.Object();
}

// Plain, Thumbnail and Kind ignore the size that is asked for. The goods icons are not told the
// layer either, which is why CreateSprite puts every icon on its layer afterwards.
GameObject* CreateIcon(const BattleLoot& drop, float w, float h, int layer) {
    constexpr auto kSmall = QFGoodsTypeInstance::ITEM_UISIZE_TYPE_SMALL;
    const Row row = RowOf(drop.type);
    switch (row.icon) {
        case Icon::Hero: return QFUnitInstance::CreateIcon(drop.rsc_id, w, h, layer);
        case Icon::Equipment: return QFEquipmentInstance::CreateIcon(drop.rsc_id, w, h, layer);
        case Icon::Jewel: return CreateJewelIcon(drop.rsc_id, w, h, layer);
        case Icon::Plain: return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods, kSmall);
        case Icon::Thumbnail:
            return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods,
                                                              QFGoodsTypeInstance::ITEM_UISIZE_TYPE_THUMBNAIL);
        case Icon::Kind: return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods, kSmall, drop.rsc_id);
        case Icon::Sized: return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods, kSmall, drop.rsc_id, w, h);
        default: return nullptr;
    }
}

// Hiding sets a flag on each graphic, so whoever reveals the icon has to clear it on the graphics
// again.
void PutOnLayer(GameObject& icon, int layer, bool hide) {
    Util::SetLayer_ChildrenObjects(icon, layer);
    if (hide) icon.ForEachInChildren<Graphic>([](Graphic& graphic) { graphic.hidden = true; });
}

}  // namespace drops

}  // namespace

// The HUD is told before the flag changes, and each call with true hands the drop over again, so a
// drop should be marked once.
void BattleLoot::SetIsLooted(bool looted) {
    if (looted) Battlefield::Running().loot.AddLootIcon(*this);
    isLooted = looted;
}

QFGoodsType::Type BattleLoot::GetGoodsType(DROP_TYPE type) {
    return drops::RowOf(type).goods;
}

GameObject* BattleLoot::CreateSpriteForUI() const {
    return CreateSprite(65, 65, Game::battleUILayer, false);
}

GameObject* BattleLoot::CreateSpriteForBattle() const {
    return CreateSprite(45, 45, Game::battleMapLayer, true);
}

// Null is an ordinary result here, for example for PET_POINT, and callers have to allow for it.
GameObject* BattleLoot::CreateSprite(float w, float h, int layer, bool bHide) const {
    GameObject* icon = drops::CreateIcon(*this, w, h, layer);
    if (!icon) return nullptr;
    icon->name = STR_SPRITE;
    drops::PutOnLayer(*icon, layer, bHide);
    return icon;
}

GameObject& BattleLoot::CreateGoldBoxSprite(int32_t amount, float w, float h, std::string_view layer, bool bHide) {
    constexpr int32_t kFirstBag = 100, kBagsHoldUpTo[] = {50, 100, 1000, 2000, 5000};
    if (amount < 1) throw ArgumentError("a bag cannot be empty");
    // Finds the first limit that is not below the amount: 50 gives bag 100, 51 gives 101, 5000
    // gives 104, and anything above 5000 runs past the limits to 105. A new limit therefore needs
    // one more template.
    const auto bagId = kFirstBag + (std::ranges::lower_bound(kBagsHoldUpTo, amount) - kBagsHoldUpTo);
    const auto source = ContentsManager::Load<Template>(Format("Prefabs/MoneyBag/{0}", bagId));
    if (!source) throw NullReferenceError("the bag's template is missing");
    GameObject& bag = source->Instantiate();
    drops::PutOnLayer(bag, NameToLayer(layer), bHide);
    if (auto* text = bag.GetComponentInChildren<SpriteText>()) text->SetText(std::to_string(amount));
    // Scales the bag to the wanted size whatever its artwork measures: a sprite 90 wide that
    // should be 45 gets 0.5. Width and height are scaled apart, so the proportions may change.
    if (const auto* sprite = bag.GetComponent<Sprite>()) bag.localScale = {w / sprite->width, h / sprite->height, 1};
    return bag;
}

}  // namespace gh
