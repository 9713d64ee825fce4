#include "features/equipment/RecommendItemManager.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemFilters.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using Piece = EquipmentManager::Shared;
using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;

// An attack of the hero's own element counts in full, that of the element which it fights badly not at all.
int32_t WeightOfElement(OptionType attack, Unit::AttributeType hero) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    struct Elements {
        OptionType own, useless;
    };
    constexpr Elements kElements[] = {{NONE, NONE},
                                      {FIRE_ATTACK, WATER_ATTACK},
                                      {WATER_ATTACK, FIRE_ATTACK},
                                      {WOOD_ATTACK, FIRE_ATTACK},
                                      {LIGHT_ATTACK, DARK_ATTACK},
                                      {DARK_ATTACK, LIGHT_ATTACK}};
    const auto index = static_cast<size_t>(hero);
    if (index == 0 || index >= std::size(kElements)) return 0;
    return attack == kElements[index].own ? 10 : attack == kElements[index].useless ? 0 : 3;
}

std::vector<Piece> LoosePiecesOf(int32_t equipmentType) {
    std::vector<Piece> pieces;
    if (const auto* all = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid)) pieces = all->Values();
    std::erase_if(pieces, [equipmentType](const Piece& piece) {
        return piece->IsMounted() || !piece->RSC() || piece->RSC()->equipment_type != equipmentType;
    });
    return pieces;
}

// Lower is better, and each value only decides between those that are equal in all before it.
auto RankFor(const QFUnitInstance& hero, const QFEquipmentInstance& piece) {
    const Equipment& row = *piece.RSC();
    return std::tuple(-RecommendItemManager::GetWeightByUnitFilterOptionInEquipment(&hero, &piece),
                      -row.equipment_rarity, -row.equipment_quality, -piece.powerup_lv,
                      !ItemDB::Instance().IsNewExist(piece), row.attribute, row.extra_option_group,
                      row.equipment_rsc_id, piece.id);
}

}  // namespace

void RecommendItemManager::SetRecommendItem(int32_t slot, const QFUnitInstance* hero,
                                            std::shared_ptr<QFElementSO>& selectedItem) {
    if (!hero || !hero->canEquipItem()) return;
    selectedItem = nullptr;
    std::vector<Piece> pieces = LoosePiecesOf(slot + 1);
    if (pieces.empty()) return GameUI::ToastPopupMessegeWithTextID("EquipmentTabPanel_NotRecommendItem");

    // Sockets that awaken the hero's skill come first, if there are any.
    const auto others = std::ranges::stable_partition(
        pieces, [hero](const Piece& piece) { return hero->IsbPossibleEquipment(piece.get()); });
    if (others.begin() != pieces.begin()) pieces.erase(others.begin(), others.end());

    selectedItem = *std::ranges::min_element(pieces, {}, [hero](const Piece& piece) { return RankFor(*hero, *piece); });
    IsRecommend = true;
}

std::vector<ItemFilterEnum> RecommendItemManager::FiltersOf(const QFUnitInstance* hero) {
    const RecommandFilter* row = hero ? Game::RSC().recommand_filter_info->dic.Find(hero->rsc_id) : nullptr;
    std::vector<ItemFilterEnum> filters;
    if (!row) return filters;
    for (const uint8_t filter : {row->filter_1, row->filter_2, row->filter_3}) {
        if (filter != 0) filters.push_back(static_cast<ItemFilterEnum>(filter - 1));
    }
    return filters;
}

int32_t RecommendItemManager::GetWeightByFilterOption(ItemFilterEnum filter, const EquipmentOption* option,
                                                      Unit::AttributeType hero) {
    if (!option || filter > ItemFilterEnum::HEALLING_OVER_TURN) return 0;
    if (filter == ItemFilterEnum::ATK && ItemFilters::IsElementalAttack(option->type))
        return WeightOfElement(option->type, hero);
    return ItemFilters::Accepts(filter, option->type) ? 10 : 0;
}

// The base option of a weapon or an armour is what all of its kind have, so it says nothing.
int32_t RecommendItemManager::GetWeightByUnitFilterOptionInEquipment(const QFUnitInstance* hero,
                                                                     const QFEquipmentInstance* piece) {
    if (!hero || !hero->RSC() || !piece) return 0;
    const Unit::AttributeType element = hero->RSC()->Attribute();
    const bool isAccessory = RowOf(*piece).Type() == Equipment::EQUIPMENT_TYPE::ACCESSORY;
    const size_t first = std::min<size_t>(isAccessory ? 0 : 1, piece->option.size());
    int32_t weight = 0;
    for (const ItemFilterEnum filter : FiltersOf(hero)) {
        for (const auto& option : std::span(piece->option).subspan(first))
            weight += GetWeightByFilterOption(filter, &option, element);
        for (const auto& option : piece->transcend_option) weight += GetWeightByFilterOption(filter, &option, element);
        if (!hero->IsExistEnhancedSkill()) continue;
        weight += static_cast<int32_t>(
            std::ranges::count(piece->extra_option, static_cast<int32_t>(element),
                               [](const EquipmentOption& option) { return static_cast<int32_t>(option.attribute); }));
    }
    return weight;
}

}  // namespace gh
