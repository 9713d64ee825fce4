#include "features/shop/BlackMarketGoods.h"

#include <algorithm>
#include <iterator>

#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/QuestRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/chat/QFChatUI.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketFragmentInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/shop/MarketItem.h"
#include "net/replies/Gear.h"
#include "net/replies/Heroes.h"
#include "net/replies/MarketGoods.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Thing = std::shared_ptr<QFElementSO>;
using Purpose = Achievement::PURPOSE_TYPE;

// --- As they are offered

template <auto read>
Thing ReadThing(JSONRef detail) {
    return CommonPacket::ReadNew(read, detail);
}

Thing ReadHero(JSONRef detail) {
    return CommonPacket::ReadNew(CommonPacket::ParserSub__unit_instance, detail, CommonPacket::GearSources::OfPlayer());
}

Thing ReadPiece(JSONRef detail) {
    return CommonPacket::ReadNew(CommonPacket::ParserSub__equipment, detail,
                                 JewelManager::GetJewelDic(UserStat::MyStat().Userid));
}

// --- Bought

template <QFGoodsType::Type type>
void GainTicket(JSONRef detail) {
    QFTicketManager::AddTicketByJSON(type, detail);
}

void GainHero(JSONRef detail) {
    const auto hero = CommonPacket::GainUnit(detail);
    CommonPacket::CollectNewUnit(hero);
    AchievementManager::DoAchievement(Purpose::BUY_HERO_AT_BLACKMARKET, 1);
}

void GainPiece(JSONRef detail) {
    const auto piece = CommonPacket::GainEquipment(detail);
    if (QFChatUI* chat = piece->IsNotifyChat() ? QFChatUI::Instance() : nullptr)
        chat->SendNotify(piece, QFChatUI::GotType::ShopPurchase);
    AchievementManager::DoAchievement(Purpose::BUY_EQUIPMENT_AT_BLACKMARKET, 1);
}

void GainJewel(JSONRef detail) {
    CommonPacket::GainJewel(detail);
    AchievementManager::DoAchievement(Purpose::BUY_JEWEL_AT_BLACKMARKET, 1);
}

void GainFragments(JSONRef detail) {
    const auto gained = CommonPacket::ReadNew(CommonPacket::ParserSub__unit_ticket_fragment, detail);
    UserStat& player = UserStat::MyStat();
    player.SetFragment(
        UNIT_TICKET_FRAGMENT, gained->rsc_id,
        SaturatingAdd(player.GetFragment(UNIT_TICKET_FRAGMENT, gained->rsc_id), static_cast<int32_t>(gained->id)));
}

void GainSouls(JSONRef detail) {
    const auto gained = CommonPacket::ReadNew(CommonPacket::ParserSub__advances_soul, detail);
    UserStat::MyStat().advances_soul_info->AddAdvancesSoulAmount(gained->rsc_id, static_cast<int32_t>(gained->id));
}

// --- The kinds

struct SoldKind {
    QFGoodsType::Type type;
    Thing (*read)(JSONRef detail);
    void (*gain)(JSONRef detail);
    bool isCounted = false;  // The amount stands in the thing's id.
};

constexpr SoldKind kSoldKinds[] = {
    {PET_TICKET, ReadThing<CommonPacket::ParserSub__ticket_pet>, GainTicket<PET_TICKET>},
    {UNIT_TICKET, ReadThing<CommonPacket::ParserSub__ticket_unit>, GainTicket<UNIT_TICKET>},
    {EQUIPMENT_TICKET, ReadThing<CommonPacket::ParserSub__ticket_equipment>, GainTicket<EQUIPMENT_TICKET>},
    {JEWEL_TICKET, ReadThing<CommonPacket::ParserSub__ticket_jewel>, GainTicket<JEWEL_TICKET>},
    {ADVANCES_SOUL_TICKET, ReadThing<CommonPacket::ParserSub__ticket_advances_soul>, GainTicket<ADVANCES_SOUL_TICKET>},
    {UNIT_APPOINT, ReadHero, GainHero},
    {EQUIPMENT_APPOINT, ReadPiece, GainPiece},
    {JEWEL_APPOINT, ReadThing<CommonPacket::ParserSub__jewel>, GainJewel},
    {UNIT_TICKET_FRAGMENT, ReadThing<CommonPacket::ParserSub__unit_ticket_fragment>, GainFragments, /*isCounted=*/true},
    {ADVANCES_SOUL, ReadThing<CommonPacket::ParserSub__advances_soul>, GainSouls, /*isCounted=*/true},
};

const SoldKind* KindOf(QFGoodsType::Type type) {
    const auto kind = std::ranges::find(kSoldKinds, type, &SoldKind::type);
    return kind == std::end(kSoldKinds) ? nullptr : kind;
}

}  // namespace

void BlackMarketGoods::Read(JSONRef detail, MarketItem& item) {
    if (detail.IsNull()) return;
    if (item.TYPE == HATCHING_STONE) item.COUNT = detail["quantity"].Int32();
    const SoldKind* kind = KindOf(item.TYPE);
    if (!kind) return;
    item.thing = kind->read(detail);
    item.RSC_ID = item.thing->rsc_id;
    if (kind->isCounted) item.COUNT = static_cast<int32_t>(item.thing->id);
}

void BlackMarketGoods::Gain(QFGoodsType::Type type, JSONRef detail) {
    const SoldKind* kind = KindOf(type);
    if (kind && !detail.IsNull()) kind->gain(detail);
}

}  // namespace gh
