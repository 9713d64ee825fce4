/*
 * Works out what a piece of gear brings when sold or extracted, what taking it off costs, and
 * whether newly gained cores are enough for a recipe. Prices and yields are read from tables
 * through the row of the piece, and a missing row or entry gives a price of 0, gold as the
 * currency or an empty list. Extraction names only the possible kinds of goods, with 0 as the
 * amount. CheckNewCoreNoti is independent of any piece and reports through a flag in Game.
 */
#include <algorithm>
#include <map>

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/events/EventInstance.h"
#include "features/items/SellPrices.h"
#include "features/runes/ArtifactInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Null for an unknown row, so both callers test the result before they read it.
const EquipmentUndressCost* UndressCostOf(const Equipment* row) {
    return row ? Game::RSC().equipment_undress_cost->GetUndressCost(*row) : nullptr;
}

}  // namespace

int32_t QFEquipmentInstance::sellPrice() const {
    const Equipment* row = RSC();
    return row ? SellPrices::OfEquipment(Game::RSC(), *row, powerup_lv, transcend_count) : 0;
}

QFGoodsType::Type QFEquipmentInstance::unMountAssetType() const {
    const EquipmentUndressCost* undress = UndressCostOf(RSC());
    return undress ? static_cast<QFGoodsType::Type>(undress->asset_type) : QFGoodsType::Type::GOLD;
}

int32_t QFEquipmentInstance::unMountCost() const {
    const EquipmentUndressCost* undress = UndressCostOf(RSC());
    // The event is applied last, to the price that ArtifactInfo returns. Without an entry in the
    // table, both start from 0.
    return EventInstance::ApplyEvent(EventInstance::EventType::SALE_EQUIPMENT_UNMOUNT,
                                     ArtifactInfo::UnmountPrice(undress ? undress->cost : 0));
}

bool QFEquipmentInstance::CanBeGivenUp() const {
    return !IsMounted() && !isLock && !isMountedJewel();
}

bool QFEquipmentInstance::CanBeExtracted() const {
    const Equipment* row = RSC();
    return row &&
           Game::RSC().equipment_extraction_info->IsEquipmentExtraction(row->equipment_quality, row->equipment_rarity);
}

std::vector<QFGoodsTypeInstance> QFEquipmentInstance::GetExtractionGoods() const {
    using enum QFGoodsType::Type;
    const Equipment* row = RSC();
    if (!row) return {};
    const EquipmentExtraction* yield =
        Game::RSC().equipment_extraction_info->GetEquipExtractionInfo(row->equipment_quality, row->equipment_rarity);
    if (!yield) return {};

    std::vector<QFGoodsTypeInstance> goods;
    // A core is listed only if its rate is above 0.
    if (yield->quadcore_rate > 0) goods.emplace_back(CORE_QUAD, 0);
    if (yield->pentacore_rate > 0) goods.emplace_back(CORE_PENTA, 0);
    if (yield->hexacore_rate > 0) goods.emplace_back(CORE_HEXA, 0);
    for (const QFGoodsType::Type type : {POWERUP_STONE, BLESSED_POWERUP_STONE, CORE_MYTH}) {
        auto bonus = GetBonusExtractionInfo(type, yield->bonus_index);
        // The second bonus is consulted only if the first lacks this kind, so a kind that is in
        // both is listed once.
        if (!bonus) bonus = GetBonusExtractionInfo(type, yield->bonus_index_2);
        if (bonus) goods.push_back(*bonus);
    }
    return goods;
}

std::optional<QFGoodsTypeInstance> QFEquipmentInstance::GetBonusExtractionInfo(QFGoodsType::Type param_type,
                                                                               int32_t bonus_index) {
    if (!Game::RSC().equipment_extraction_bonus->IsContainType(param_type, bonus_index)) return std::nullopt;
    return QFGoodsTypeInstance(param_type, 0);
}

void QFEquipmentInstance::CheckNewCoreNoti(int32_t param_addQuad, int32_t param_addPenta, int32_t param_addHexa,
                                           int32_t param_addMyth, bool isUserStatAdd) {
    using enum QFGoodsType::Type;
    const std::map<QFGoodsType::Type, int64_t> gains{{CORE_QUAD, param_addQuad},
                                                     {CORE_PENTA, param_addPenta},
                                                     {CORE_HEXA, param_addHexa},
                                                     {CORE_MYTH, param_addMyth}};

    const auto isCovered = [&](const EquipmentCreateMaterial& material) {
        const auto gain = gains.find(static_cast<QFGoodsType::Type>(material.cost_type));
        // Each material has to be among the cores gained just now. A recipe that also needs
        // another material, or a core with a gain of 0, is not covered, however much of it the
        // player holds.
        if (gain == gains.end() || gain->second <= 0) return false;
        const int64_t held = UserStat::MyStat().GetCoreAmountByGoodsType(gain->first);
        // With 7 held, a gain of 3 and a cost of 10, the gain is added and 10 covers the cost. If
        // the player's count includes the gain, it is already 10, and adding 3 again would count
        // it twice.
        return held + (isUserStatAdd ? 0 : gain->second) >= material.cost_amount;
    };
    for (const auto& [_, recipe] : Game::RSC().equipment_create_legendary_info->dic) {
        // One covered recipe is enough. The flag is only raised here, never lowered, and a recipe
        // with an empty material list would count as covered.
        if (std::ranges::all_of(recipe.material_info, isCovered)) Game::newCoreEquipCreate = true;
    }
}

}  // namespace gh
