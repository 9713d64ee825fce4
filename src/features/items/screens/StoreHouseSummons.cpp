// What the player makes of the storehouse's rows.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/base/Pending.h"
#include "features/equipment/requests/QFReqEquipmentProduction.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/QFTicketManager.h"
#include "features/items/StoreHouseGoods.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/items/screens/StoreHouseUIItemList.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "lobby/FollowUps.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

void TellOfTooFewFragments() {
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "StoreHouseUIItemList_FragmentLimit");
}

// Why a scroll brings nothing, as a text key.
std::string_view ReasonAgainst(const StoreHouseItem& scroll) {
    if (StoreHouseGoods::Owned(scroll) < 1) return "SummonUnitListPopup_NeedTicket";
    const TicketInfo* choice = scroll.TYPE == UNIT_TICKET ? QFTicketManager::GetUnitTicketInfo(scroll.RSC_ID) : nullptr;
    return choice && choice->ticket_select_rsc_id.empty() ? "SummonUnitListPopup_NotSummonSelectUnit" : "";
}

void SendServerSummon(const StoreHouseItem& item, int32_t count) {
    std::vector<int64_t> ids = QFTicketManager::GetTicketIds(item.TYPE, item.RSC_ID);
    ids.resize(std::min(ids.size(), static_cast<size_t>(count)));
    // What came after fragments must not offer fragments again.
    ClassUpUIPopupState::oneMore.ticketFragmentID = 0;
    QFNetwork::RequestPacket<QFReqTicketChange>(ids)->delSuccessCallback = FollowUps::RefreshStoreHouse;
    QFSound::PlaySE("request08");
}

}  // namespace

void StoreHouseUIItemList::OnSummon(bool isRepeated) const {
    if (!Selected()) return;
    const StoreHouseItem item = *Selected();
    const StoreHouseGoods& goods = *StoreHouseGoods::Find(item.TYPE);
    const int32_t count = isRepeated ? StoreHouseGoods::RepeatCount(item) : 1;
    const bool isFragment = item.TYPE == UNIT_TICKET_FRAGMENT;

    if (SummonLimit::IsReached(goods.limit, StoreHouseGoods::LimitedId(item), std::max(count, 1)))
        return GameUI::ToastPopupMessegeWithTextID("Common_SummonLimited_ForVorad");
    if (isFragment && StoreHouseGoods::Owned(item) < item.QUANTITY) return TellOfTooFewFragments();
    if (count < 1) return;
    if (goods.inventory && goods.inventory->isFullBy(count)) return goods.inventory->AskForRoom();
    if (isFragment) return Pending("QFReqMarketSummonMarketBuy::MakePacket", item.ID, count);
    if (const std::string_view reason = ReasonAgainst(item); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    SendServerSummon(item, count);
}

void StoreHouseUIItemList::OfferHero(const StoreHouseItem& item) {
    if (!item.UNIT_RSC) return;
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(item.UNIT_RSC->unit_rsc_id);
    hero->lv = 1;
    hero->quality_now = hero->quality_init();
    UnitInfoPopupState::OpenPopup_Buy(
        hero, PopupState::PopupPosition::RIGHT, /*hideStats=*/false, {}, [item] { OnFragmentSummon(item); },
        "Common_Gacha");
}

void StoreHouseUIItemList::OnFragmentSummon(const StoreHouseItem& item) {
    if (StoreHouseGoods::Owned(item) < item.QUANTITY) return TellOfTooFewFragments();
    if (StoreHouseGoods::kHeroes.isFullBy(1)) return StoreHouseGoods::kHeroes.AskForRoom();
    Pending("QFReqMarketSummonMarketBuy::MakePacket", item.ID, 1);
}

void StoreHouseUIItemList::ProduceEquipment(const StoreHouseItem& item) {
    const EquipmentCreateLegendary& recipe = *item.Equip_Create_Legendary;
    if (StoreHouseGoods::kEquipment.isFullBy(1)) return StoreHouseGoods::kEquipment.AskForRoomAndLeave();
    const bool isShort = std::ranges::any_of(recipe.material_info, [](const EquipmentCreateMaterial& core) {
        return UserStat::MyStat().GetCoreAmountByGoodsType(QFGoodsType::Type{core.cost_type}) < core.cost_amount;
    });
    if (isShort) return GameUI::ToastPopupMessegeWithTextID("StoreHouseUIItemList_CoreLack");
    QFNetwork::RequestPacket<QFReqEquipmentProduction>(recipe.index);
}

}  // namespace gh
