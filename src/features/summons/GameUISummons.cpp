#include "features/summons/GameUISummons.h"

#include <string>
#include <vector>

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/ShopRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/SlotExpandType.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/jewels/JewelManager.h"
#include "features/packages/PackageInstance.h"
#include "features/runes/RuneManager.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/summons/SummonLimit.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using BuyType = ShopPopupState::SHOP_BUY_TYPE;

constexpr std::string_view kSummonSound = "UI_Button_Final";

int32_t PriceOf(const Shop& good) {
    return static_cast<int32_t>(good.currency_amount);
}

// --- Room. A summon is possible as long as the player could buy the slots for it.

struct SummonRoom {
    QFGoodsType::Type brings;
    SlotExpandType slots;
    std::string_view fullKey;
    bool (*fits)(int32_t count);
};

constexpr SummonRoom kHeroRoom{UNIT_APPOINT, SlotExpandType::UnitSlot, "Common_CannotSummonHero", [](int32_t count) {
                                   const int32_t owned = UnitManager::UnitCount(UserStat::MyStat().Userid);
                                   return UnitManager::IsSummonable() &&
                                          owned + count <= GeneralData::GetGeneralData().max_hero_total_slot;
                               }};
constexpr SummonRoom kEquipmentRoom{
    EQUIPMENT_APPOINT, SlotExpandType::EquipmentSlot, "Common_CannotSummonEquipment", [](int32_t count) {
        return EquipmentManager::IsSummonable() &&
               EquipmentManager::PossessItemCount() + count <= GeneralData::GetGeneralData().max_equip_total_slot;
    }};
constexpr SummonRoom kJewelRoom{
    JEWEL_APPOINT, SlotExpandType::JewelSlot, "Common_CannotSummonJewel", [](int32_t count) {
        return JewelManager::IsSummonable() &&
               JewelManager::PossessItemCount() + count <= GeneralData::GetGeneralData().max_jewel_total_slot;
    }};

void OfferRoom(SlotExpandType slots, std::string_view textKey) {
    GameUI::OpenInventoryFullMessagePopupWithTextID(
        slots, "Common_Notice", textKey, "Common_No", "Common_Yes", [slots] {
            slots == SlotExpandType::UnitSlot ? FollowUps::OpenHeroHallAfterSummon() : FollowUps::OpenHeroHall(slots);
        });
}

// The first step of every summon. Answers whether there is room for so many more.
bool Begin(const SummonRoom& room, int32_t count = 0) {
    QFSound::PlaySE(kSummonSound);
    const bool fits = room.fits(count);
    if (!fits) OfferRoom(room.slots, room.fullKey);
    return fits;
}

bool BeginForAll(const SummonRoom& room, const Shop* good) {
    int32_t count = 0;
    if (good) {
        for (const ShopItem& item : good->itemList) {
            if (item.product_type == static_cast<int32_t>(room.brings)) count += item.product_amount;
        }
    }
    return Begin(room, count);
}

// --- The price

bool HasCrystals(const Shop& good) {
    const bool isEnough = UserStat::MyStat().Crystal() >= PriceOf(good);
    if (!isEnough) GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    return isEnough;
}

bool HasFriendshipPoints(const Shop& good) {
    const bool isEnough = UserStat::MyStat().FriendshipPoint() >= PriceOf(good);
    if (!isEnough) GameUI::ToastPopupMessegeWithTextID("Common_GuideNeedFP");
    return isEnough;
}

bool HasSummonPoints(const Shop& good, int32_t kind) {
    const bool isEnough = UserStat::MyStat().GetStateResourceCount(GACHA_POINT, kind) >= PriceOf(good);
    if (!isEnough) GameUI::TellGoodsAreMissing(GACHA_POINT, kind);
    return isEnough;
}

// --- The steps

void SummonHeroes(const Shop& good, BuyType free, BuyType paid, bool (*canPay)(const Shop& good)) {
    // What belongs to one of the player's packages is free.
    if (PackageInstance::GetPackageInstance(good.id)) return ShopPopupState::OpenPopup(&good, free);
    if (!canPay(good)) return;
    if (SummonLimit::IsReached(SummonLimit::Action::SUMMON_AT_STORE, good.id))
        return GameUI::ToastPopupMessegeWithTextID("Common_BuyLimited_ForVorad");
    ShopPopupState::OpenPopup(&good, paid);
}

void SummonForCrystals(const SummonRoom& room, const Shop* good, BuyType buyType) {
    if (BeginForAll(room, good) && (!good || HasCrystals(*good))) ShopPopupState::OpenPopup(good, buyType);
}

void SummonForPoints(const SummonRoom& room, const Shop& good, int32_t pointKind, BuyType buyType) {
    if (Begin(room) && HasSummonPoints(good, pointKind)) ShopPopupState::OpenPopup(&good, buyType);
}

struct TicketRoom {
    bool isFull = false;
    SlotExpandType slots{};
    std::string_view fullKey;
};

void UseTicket(const std::shared_ptr<QFElementSO>& ticket, const TicketRoom& room = {}) {
    QFSound::PlaySE(kSummonSound);
    if (!ticket) return;
    if (room.isFull) return OfferRoom(room.slots, room.fullKey);
    QFNetwork::RequestPacket<QFReqTicketChange>(std::vector{ticket->id})->delSuccessCallback =
        FollowUps::RefreshStoreHouse;
}

}  // namespace

// --- Purchases

void GameUI::FriendshipGachaButton(const Shop* good) {
    if (Begin(kHeroRoom))
        SummonHeroes(*good, BuyType::FRIEND_GACHA_FREE, BuyType::FRIEND_GACHA_PAID, HasFriendshipPoints);
}

void GameUI::RareGachaButton(const Shop* good) {
    if (BeginForAll(kHeroRoom, good))
        SummonHeroes(*good, BuyType::RARE_GACHA_FREE, BuyType::RARE_GACHA_PAID, HasCrystals);
}

void GameUI::EquipGachaButton(const Shop* good) {
    SummonForCrystals(kEquipmentRoom, good, BuyType::EQUIP_GACHA_PAID);
}

void GameUI::EquipGacha_6_6_Button(const Shop* good) {
    SummonForPoints(kEquipmentRoom, *good, 201, BuyType::EQUIP_6_6_GACHA_PAID);
}

void GameUI::JewelGachaButton(const Shop* good) {
    SummonForCrystals(kJewelRoom, good, BuyType::JEWEL_GACHA_PAID);
}

void GameUI::JewelGacha_6_6_Button(const Shop* good) {
    SummonForPoints(kJewelRoom, *good, 301, BuyType::JEWEL_6_GACHA_PAID);
}

void GameUI::LegendJewelGachaButton(const Shop* good) {
    SummonForPoints(kJewelRoom, *good, 302, BuyType::LEGEND_JEWEL_GACHA_PAID);
}

void GameUI::TellGoodsAreMissing(QFGoodsType::Type goods, int32_t rscId) {
    ToastPopupMessege(LocalizedText::Get("GameUI_NeedSummonCount", QFGoodsTypeInstance::GetGoodsName(goods, rscId)));
}

// --- Tickets

void GameUI::EquipTicketButton(int32_t ticketRscId) {
    UseTicket(QFTicketManager::GetEquipmentTicketByRSCID(ticketRscId),
              {EquipmentManager::IsSlotFull(), SlotExpandType::EquipmentSlot, "Common_GuideIsFullEquipmentInventory"});
}

void GameUI::JewelTicketButton(int32_t ticketRscId) {
    UseTicket(QFTicketManager::GetJewelTicketByRSCID(ticketRscId),
              {JewelManager::IsSlotFull(), SlotExpandType::JewelSlot, "Common_GuideIsFullJewelInventory"});
}

void GameUI::RuneTicketButton(int32_t ticketRscId) {
    UseTicket(QFTicketManager::GetRuneTicketByRSCID(ticketRscId),
              {RuneManager::IsSlotFull(), SlotExpandType::RuneSlot, "Common_GuideIsFullRuneInventory"});
}

void GameUI::AdvancesSoulTicketButton(int32_t ticketRscId) {
    UseTicket(QFTicketManager::GetAdvancesSoulTicketByRSCID(ticketRscId));
}

}  // namespace gh
