#include "features/items/ItemLooks.h"

#include "data/schema/GeneralRows.h"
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

constexpr struct {
    std::optional<int32_t> (*imageOf)(const QFElementSO&);
    ZORIconCreater::ZOR_TYPE atlas = SUMMON_SCROLL;
    Vector2 size = Share(ticketScale);
    bool glows = false;
} kPictures[] = {
    {ImageOf<QFEquipmentInstance>, EQUIPMENT, Share(1)},
    {ImageOf<QFJewelInstance>, JEWEL, Share(JewelScale)},
    {ImageOf<QFRuneInstance>, RUNE, Share(RuneScale)},
    {ImageOf<QFCardInstance>, CARD, kCardSize},
    {ImageOf<QFBoosterInstance>, BOOSTER_ICON},
    {ImageOf<QFCardInstantInstance>},
    {ImageOf<QFEquipmentPowerupTicketInstance>},
    {ImageOf<QFEquipmentTranscendStoneInstance>},
    {ImageOf<QFAdvancesSoulBoxInstance>},
    {.imageOf = ImageOf<QFUnitTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFEquipmentTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFJewelTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFPetTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFRuneTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFAdvancesSoulTicketInstance>, .glows = true},
    {.imageOf = ImageOf<QFAdvancesSoulInstance>, .glows = true},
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
    for (const auto& [imageOf, atlas, size, glows] : kPictures) {
        if (const auto imgId = imageOf(item)) return Picture{atlas, *imgId, size, glows};
    }
    return std::nullopt;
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
