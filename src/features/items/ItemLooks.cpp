#include "features/items/ItemLooks.h"

#include <algorithm>
#include <concepts>
#include <iterator>

#include "data/schema/GeneralRows.h"
#include "data/schema/RuneRows.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/QFCardInstantInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/QFEquipmentPowerupTicketInstance.h"
#include "features/equipment/QFEquipmentTranscendStoneInstance.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFBoosterInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/LocalizedText.h"
#include "ui/icons/IconParts.h"

namespace gh::ItemLooks {
namespace {

using enum ZORIconCreater::ZOR_TYPE;

constexpr Vector2 Share(float share) {
    return {IconParts::kBaseSize * share, IconParts::kBaseSize * share};
}

template <class Kind>
std::optional<int32_t> ImageOf(const QFElementSO& item) {
    const auto* thing = dynamic_cast<const Kind*>(&item);
    if (!thing) return std::nullopt;
    if constexpr (requires { thing->GetImgID(); })
        return thing->GetImgID();
    else if constexpr (requires { thing->ImgId(); })
        return thing->ImgId();
    else if constexpr (std::same_as<Kind, QFBoosterInstance>)
        return thing->RSC() ? thing->RSC()->boost_rsc_id : 0;
    else
        return thing->RSC() ? thing->RSC()->img_id : 0;
}

std::string NameFor(const auto& thing) {
    return RowOf(thing).field_name;
}

std::string NameFor(const QFJewelInstance& jewel) {
    const Jewel& row = RowOf(jewel);
    return row.Color() == Jewel::JEWEL_COLOR::EMPTY ? jewel.ShapeName() : row.field_name;
}

std::string NameFor(const QFCardInstance& card) {
    const bool isDrawn = card.CardType == QFCardInstance::CARD_TYPE::CARD;
    return isDrawn ? LocalizedText::Get("Common_CardName", "", card.UnitName(), card.SkillName()) : "";
}

std::string NameFor(const QFBoosterInstance& booster) {
    return QFGoodsTypeInstance::GetGoodsName(QFGoodsType::Type{RowOf(booster).boost_type}, booster.rsc_id);
}

template <class Kind>
std::string NameIn(const QFElementSO& item) {
    return NameFor(dynamic_cast<const Kind&>(item));
}

struct Look {
    std::optional<int32_t> (*imageOf)(const QFElementSO&);
    std::string (*nameOf)(const QFElementSO&);
    ZORIconCreater::ZOR_TYPE atlas;
    Vector2 size;
    bool glows;
};

template <class Kind, bool glows = false>
constexpr Look Of(ZORIconCreater::ZOR_TYPE atlas = SUMMON_SCROLL, Vector2 size = Share(ticketScale)) {
    return {ImageOf<Kind>, NameIn<Kind>, atlas, size, glows};
}

constexpr Look kLooks[] = {
    Of<QFEquipmentInstance>(EQUIPMENT, Share(1)),
    Of<QFJewelInstance>(JEWEL, Share(JewelScale)),
    Of<QFRuneInstance>(RUNE, Share(RuneScale)),
    Of<QFCardInstance>(CARD, kCardSize),
    Of<QFBoosterInstance>(BOOSTER_ICON),
    Of<QFCardInstantInstance>(),
    Of<QFEquipmentPowerupTicketInstance>(),
    Of<QFEquipmentTranscendStoneInstance>(),
    Of<QFAdvancesSoulBoxInstance>(),
    Of<QFUnitTicketInstance, /*glows=*/true>(),
    Of<QFEquipmentTicketInstance, /*glows=*/true>(),
    Of<QFJewelTicketInstance, /*glows=*/true>(),
    Of<QFPetTicketInstance, /*glows=*/true>(),
    Of<QFRuneTicketInstance, /*glows=*/true>(),
    Of<QFAdvancesSoulTicketInstance, /*glows=*/true>(),
    Of<QFAdvancesSoulInstance, /*glows=*/true>(),
};

template <class Ticket>
std::optional<Range> PromiseOf(const QFElementSO* item) {
    const auto* ticket = dynamic_cast<const Ticket*>(item);
    const auto* row = ticket ? ticket->RSC() : nullptr;
    if (!row || row->quality_min == 0 || row->quality_max == 0) return std::nullopt;
    return Range{row->quality_min, row->quality_max};
}

}  // namespace

std::optional<Picture> PictureOf(const QFElementSO& item) {
    for (const Look& look : kLooks) {
        if (const auto imgId = look.imageOf(item)) return Picture{look.atlas, *imgId, look.size, look.glows};
    }
    return std::nullopt;
}

std::string NameOf(const QFElementSO& item) {
    const auto look = std::ranges::find_if(kLooks, [&](const Look& kind) { return kind.imageOf(item).has_value(); });
    return look == std::end(kLooks) ? "" : look->nameOf(item);
}

bool HasHologram(const QFEquipmentInstance& piece) {
    return piece.powerup_lv > Game::RSC().general->equip_normal_powerup_stone_limit;
}

std::optional<Range> StarsOfTicket(const QFElementSO* item) {
    const auto ofHero = PromiseOf<QFUnitTicketInstance>(item);
    return ofHero ? ofHero : PromiseOf<QFEquipmentTicketInstance>(item);
}

std::optional<Range> LevelsOfTicket(const QFElementSO* item) {
    return PromiseOf<QFJewelTicketInstance>(item);
}

}  // namespace gh::ItemLooks
