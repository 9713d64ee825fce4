#include "features/items/ItemScrollList.h"

#include <optional>

#include "data/schema/EquipmentRows.h"
#include "data/schema/JewelRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/items/ItemDB.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "ui/icons/SortOrder.h"

namespace gh {
namespace {

using Type = ItemScrollList::ITEM_SORT_TYPE;

// --- The keys, by kind

// What counts only for an item with a static row.
template <class Item>
SortKey<Item> OfKnown(auto read) {
    return {[read](const Item& item) {
        return item.RSC() ? std::optional<int64_t>(std::invoke(read, item)) : std::nullopt;
    }};
}

template <class Item>
SortKey<Item> OfRow(auto field) {
    return OfKnown<Item>([field](const Item& item) { return item.RSC()->*field; });
}

bool IsNew(const QFElementSO& item) {
    return ItemDB::Instance().IsNewExist(item);
}

namespace piece {
using Item = QFEquipmentInstance;
const SortKey<Item> isNew{IsNew}, level{&Item::powerup_lv};
const auto type = OfRow<Item>(&Equipment::equipment_type), stars = OfRow<Item>(&Equipment::equipment_quality);
const auto rarity = OfRow<Item>(&Equipment::equipment_rarity), element = OfRow<Item>(&Equipment::attribute);
const auto extras = OfRow<Item>(&Equipment::extra_option_group), kind = OfRow<Item>(&Equipment::equipment_rsc_id);

SortKey<Item> Matches(std::span<const ItemFilterEnum> filters, Unit::AttributeType attribute) {
    return OfKnown<Item>([=](const Item& item) {
        return filters.empty() ? 0 : EquipmentTabPanel::HaveFilterOptionListInEquipment(filters, &item, attribute);
    });
}

SortKey<Item> FirstOption(Unit::AttributeType attribute) {
    return OfKnown<Item>([=](const Item& item) { return EquipmentTabPanel::GetFirstFilterOption(item, attribute); });
}
}  // namespace piece

namespace jewel {
using Item = QFJewelInstance;
const SortKey<Item> level{&Item::powerup_lv}, legend{&Item::IsLegend}, combined{&Item::IsExistExtraOption};
const auto shape = OfRow<Item>(&Jewel::shape_type), color = OfRow<Item>(&Jewel::color_type);
const auto firstOption = OfKnown<Item>(JewelTabPanel::GetFirstFilterOption);
}  // namespace jewel

namespace rune {
using Item = QFRuneInstance;
const SortKey<Item> isNew{IsNew}, level{&Item::powerup_lv}, potential{&Item::potential_id};
const SortKey<Item> blessing{&Item::blessing_id}, blessingLevel{&Item::blessing_lv}, curse{&Item::curse_id};
const auto quality = OfKnown<Item>(&Item::quality), firstOption = OfKnown<Item>(RuneTabPanel::GetFirstFilterOption);
}  // namespace rune

namespace card {
using Item = QFCardInstance;
const SortKey<Item> isNew{IsNew}, worn{&Item::IsNeedRepair}, stats{&Item::StatRarity}, hero{&Item::UnitRSCID};
const SortKey<Item> rarity{[](const Item& item) { return static_cast<int64_t>(item.CardRarity); }};
}  // namespace card

// --- The orders. The kinds follow each other as they stand here, and the older of two equal items comes first.

struct Order {
    SortOrder<piece::Item> pieces;
    SortOrder<jewel::Item> jewels;
    SortOrder<rune::Item> runes;
    SortOrder<card::Item> cards;
};

// clang-format off
std::optional<Order> OrderOf(Type type, Unit::AttributeType attribute, std::span<const ItemFilterEnum> filters) {
    switch (type) {
        case Type::POWERUP_LV_TYPE: return Order{{piece::level.High()}, {jewel::level.High()}};
        case Type::RATING_TYPE:     return Order{{piece::stars.High()}, {jewel::level.High()}};
        case Type::BY_TYPE:
            return Order{{piece::type.Low()}, {jewel::shape.Low(), jewel::color.Low(), jewel::level.High()}};
        case Type::FILTER_TYPE:
            return Order{
                {piece::isNew.Last(), piece::type.Low(), piece::stars.High(), piece::level.High(), piece::rarity.High(),
                 piece::Matches(filters, attribute).High(), piece::FirstOption(attribute).Low()},
                {jewel::legend.First(), jewel::combined.First(), jewel::shape.Low(), jewel::level.High(),
                 jewel::color.Low(), jewel::firstOption.Low()}};
        case Type::ALL_TYPE:
            return Order{
                {piece::isNew.First(), piece::type.Low(), piece::stars.High(), piece::level.High(),
                 piece::rarity.High(), piece::element.Low(), piece::extras.Low(), piece::kind.Low()},
                {jewel::legend.First(), jewel::combined.First(), jewel::shape.Low(), jewel::level.High(),
                 jewel::color.Low()},
                {rune::isNew.First(), rune::quality.High(), rune::level.High(), rune::blessingLevel.High(),
                 rune::blessing.High()},
                {card::isNew.First(), card::worn.Last(), card::rarity.High(), card::stats.High(), card::hero.High()}};
        default: return std::nullopt;
    }
}
// clang-format on

SortRank RankOf(const QFElementSO& item, const Order& order) {
    SortRank rank;
    // Those of a kind come before those of the kinds that follow.
    const auto ranks = [&]<class Item>(const SortOrder<Item>& keys) {
        const auto* ofKind = dynamic_cast<const Item*>(&item);
        rank.Then(ofKind ? 0 : 1);
        if (ofKind) rank.Then(keys, *ofKind);
        return ofKind != nullptr;
    };
    if (!ranks(order.pieces) && !ranks(order.jewels) && !ranks(order.runes)) ranks(order.cards);
    return rank.Then(item.id);
}

void Sort(ItemList& list, const Order& order) {
    SortByRank(list.things, [&](const QFElementSO& item) { return RankOf(item, order); });
}

}  // namespace

void ItemScrollList::SortItemList(ItemList& list, ITEM_SORT_TYPE type, Unit::AttributeType attribute,
                                  std::span<const ItemFilterEnum> filters) {
    if (type == ITEM_SORT_TYPE::TIME_TYPE)
        SortByRank(list.things, [](const QFElementSO& item) { return SortRank().Then(item.id); });
    else if (const auto order = OrderOf(type, attribute, filters))
        Sort(list, *order);
}

void ItemScrollList::SortItemListRune(ItemList& list, ITEM_SORT_TYPE type) {
    if (type != ITEM_SORT_TYPE::ALL_TYPE && type != ITEM_SORT_TYPE::FILTER_TYPE) return;
    Order order{.runes = {rune::isNew.First(), rune::quality.High(), rune::level.High(), rune::potential.High(),
                          rune::blessing.High(), rune::curse.High()}};
    if (type == ITEM_SORT_TYPE::FILTER_TYPE) order.runes.push_back(rune::firstOption.Low());
    Sort(list, order);
}

}  // namespace gh
