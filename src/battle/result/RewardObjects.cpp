#include "battle/result/RewardObjects.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/HudObjects.h"
#include "core/UtilScene.h"
#include "engine/words/Says.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/ScreenPart.h"
#include "ui/widgets/AniEvent.h"

namespace gh {

namespace {

namespace look {

using Drop = BattleLoot::DROP_TYPE;
using Goods = QFGoodsType::Type;
using Reward = BattleResultReward::reward_item;
using SizeType = QFGoodsTypeInstance::ITEM_UISIZE_TYPE;

enum class Count { None, Plain, OfItsKind };
enum class Icon { Usual, OfItsKind };  // The second is that of the resource id, as large as the object.

struct Row {
    Drop drop;
    Count count = Count::None;
    Goods goods = Goods::NONE;  // None for an owned thing, which has an icon of its own.
    Icon icon = Icon::Usual;
    float extraSize = 0;
};
constexpr Row kRows[] = {
    {Drop::RUNE, Count::OfItsKind},
    {Drop::UNIT_FRAGMENT, Count::OfItsKind, Goods::FRAGMENT},
    {Drop::GOLD_BOX, Count::Plain, Goods::GOLD},
    {Drop::ENERGY_BOX, Count::Plain, Goods::ACTION_POINT},
    {Drop::BP_BOX, Count::None, Goods::BATTLE_POINT},
    {Drop::FP_BOX, Count::None, Goods::FRIEND_POINT},
    {Drop::CRYSTAL_BOX, Count::Plain, Goods::CRYSTAL},
    {Drop::UNIT_TICKET, Count::None, Goods::UNIT_TICKET, Icon::OfItsKind},
    {Drop::EQUIPMENT_TICKET, Count::None, Goods::EQUIPMENT_TICKET, Icon::OfItsKind},
    {Drop::JEWEL_TICKET, Count::None, Goods::JEWEL_TICKET, Icon::OfItsKind},
    {Drop::UNIT_TICKET_FRAGMENT, Count::OfItsKind, Goods::UNIT_TICKET_FRAGMENT, Icon::OfItsKind},
    {Drop::QUAD_CORE, Count::Plain, Goods::CORE_QUAD},
    {Drop::PENTA_CORE, Count::Plain, Goods::CORE_PENTA},
    {Drop::HEXA_CORE, Count::Plain, Goods::CORE_HEXA},
    {Drop::MYTH_CORE, Count::None, Goods::CORE_MYTH},
    {Drop::POWERUP_STONE, Count::Plain, Goods::POWERUP_STONE},
    {Drop::BLESSED_POWERUP_STONE, Count::Plain, Goods::BLESSED_POWERUP_STONE},
    {Drop::PET_POINT, Count::Plain, Goods::PET_POINT},
    {Drop::PET_TICKET, Count::None, Goods::PET_TICKET, Icon::OfItsKind},
    {Drop::HATCHING_STONE, Count::Plain, Goods::HATCHING_STONE},
    {Drop::COSTUME_POINT, Count::None, Goods::COSTUME_POINT},
    {Drop::MYTHOLOGY_EFARMING_POINT, Count::Plain, Goods::MYTHOLOGY_EQUIPMENT_FARMING},
    {Drop::UNIT_ADVANCES_SOUL, Count::OfItsKind, Goods::ADVANCES_SOUL, Icon::OfItsKind, 40},
    {Drop::EQUIPMENT_POWERUP_TICKET, Count::OfItsKind, Goods::EQUIPMENT_POWERUP_TICKET, Icon::OfItsKind},
    {Drop::POWERUP_STONE_BREAKOUT, Count::OfItsKind, Goods::POWERUP_STONE_BREAKOUT, Icon::OfItsKind},
};

Row Of(Drop drop) {
    const auto row = std::ranges::find(kRows, drop, &Row::drop);
    return row == std::end(kRows) ? Row{drop} : *row;
}

std::string CountText(const Reward& reward) {
    const Count count = Of(reward.type).count;
    if (count == Count::None || reward.count < 2) return {};
    return QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT,
                                                      reward.count, BattleLoot::GetGoodsType(reward.type),
                                                      count == Count::OfItsKind ? reward.rsc_id : 0);
}

template <class Kind, class Thing, class Setter>
GameObject* IconOf(const std::shared_ptr<Thing>& thing, Setter show, float size) {
    GameObject& object = GameObject::Create("sprite");
    Kind& icon = object.AddComponent<Kind>();
    icon.SetUseObjectPool(false);
    if (thing) show(icon, thing);
    icon.SetSize(size, size);
    return &object;
}

GameObject* GearIcon(const std::shared_ptr<QFElementSO>& gear, float size) {
    return IconOf<ItemIcon>(gear, [](ItemIcon& icon, const auto& item) { icon.SetItem(item); }, size);
}

GameObject* HeroIcon(const std::shared_ptr<QFUnitInstance>& hero, float size) {
    return IconOf<UnitIcon>(hero, [](UnitIcon& icon, const auto& unit) { icon.SetUnit(unit); }, size);
}

GameObject* GoodsIcon(const Reward& reward, SizeType sizeType, float size) {
    const Row row = Of(reward.type);
    if (row.goods == Goods::NONE) return nullptr;
    if (row.icon == Icon::Usual) return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods, sizeType);
    size += row.extraSize;
    return QFGoodsTypeInstance::CreateGoodsIconSprite(row.goods, sizeType, reward.rsc_id, size, size);
}

GameObject* CreateSpriteForUI(const Reward& reward, SizeType sizeType, float size) {
    const int64_t player = UserStat::MyStat().Userid;
    switch (reward.type) {
        case Drop::UNIT: return HeroIcon(UnitManager::GetUnit(reward.id, player), size);
        case Drop::EQUIPMENT: return GearIcon(reward.FindEquipment(), size);
        case Drop::JEWEL: return GearIcon(reward.FindJewel(), size);
        case Drop::RUNE: return GearIcon(RuneManager::GetRune(reward.id, player), size);
        default: return GoodsIcon(reward, sizeType, size);
    }
}

void SetRewardItem(const Reward& reward, GameObject& object) {
    object.GetOrAddComponent<AniEvent>();
    const ObjectPart part(object);
    part.SetText("Text_Count", CountText(reward));
    part.SetActive("Frame", reward.type != Drop::UNIT && reward.type != Drop::EQUIPMENT);  // They bring their own.
}

// With their amount. A thing that is owned has an icon that speaks for itself.
void TellGoods(const Reward& reward, const GameObject& object) {
    const Goods goods = Of(reward.type).goods;
    if (goods == Goods::NONE) return;
    Says::On(object.Get("Item"), QFGoodsTypeInstance::GetGoodsName(goods, reward.rsc_id) + " " + CountText(reward));
    Says::On(object.Get("Text_Count"), " ");
}

void SetRewardSprite(GameObject* icon, const GameObject& object) {
    if (!icon) return;
    icon->name = "sprite";
    Hud::Attach(icon, &object.Get("Item"));
    icon->localScale = Vector3::One();
}

GameObject& Create(std::string_view name, const Reward& reward, size_t index, SizeType sizeType, float size) {
    GameObject& object = Util::CreateObjectFromPrefab(Format("Prefabs/{0}", name));
    object.name = Format("{0}{1}", name, index);
    SetRewardItem(reward, object);
    SetRewardSprite(CreateSpriteForUI(reward, sizeType, size), object);
    TellGoods(reward, object);
    Util::SetLayer_ChildrenObjects(object, Game::battleUILayer);
    object.localScale = {0, 0, 1};
    return object;
}

}  // namespace look

}  // namespace

GameObject& CreateRewardItemForNormal(const BattleResultReward::reward_item& reward, size_t index) {
    return look::Create("RewardItem", reward, index, look::SizeType::ITEM_UISIZE_TYPE_LARGE,
                        RewardItemConstants::reward_item_x_w_h);
}

GameObject& CreateRewardItemForEquipJewel(const BattleResultReward::reward_item& reward, size_t index) {
    return look::Create("RewardItemForEquipJewel", reward, index, look::SizeType::ITEM_UISIZE_TYPE_XLARGE,
                        RewardItemConstants::reward_item_euqip_jewel_x_w_h);
}

}  // namespace gh
