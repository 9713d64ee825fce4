// What the player makes of the storehouse's rows.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/HeroOfKind.h"
#include "features/equipment/requests/QFReqEquipmentProduction.h"
#include "features/guild/GuildMissionManager.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/QFTicketManager.h"
#include "features/items/StoreHouseGoods.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/items/screens/StoreHouseUIItemList.h"
#include "features/summons/requests/QFReqMarketSummonMarketBuy.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "lobby/FollowUps.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

void TellOfTooFewFragments() {
    GameUI::OpenMessagePopupWithTextID("Common_Notice", "StoreHouseUIItemList_FragmentLimit");
}

// Why a scroll brings nothing, as a text key.
std::string_view ReasonAgainst(const StoreHouseItem& scroll) {
    // Tested first, so a player without the scroll hears about that and not about its heroes. An
    // empty result means that nothing speaks against the summon.
    if (StoreHouseGoods::Owned(scroll) < 1) return "SummonUnitListPopup_NeedTicket";
    const TicketInfo* choice = scroll.TYPE == UNIT_TICKET ? QFTicketManager::GetUnitTicketInfo(scroll.RSC_ID) : nullptr;
    // A ticket without info passes; one whose info lists no heroes to select is refused.
    return choice && choice->ticket_select_rsc_id.empty() ? "SummonUnitListPopup_NotSummonSelectUnit" : "";
}

void SendServerSummon(const StoreHouseItem& item, int32_t count) {
    std::vector<int64_t> ids = QFTicketManager::GetTicketIds(item.TYPE, item.RSC_ID);
    // Keeps at most count tickets. With 7 ids and a count of 10 all 7 are sent; the min keeps
    // resize from padding the list with zero ids.
    ids.resize(std::min(ids.size(), static_cast<size_t>(count)));
    // What came after fragments must not offer fragments again.
    ClassUpUIPopupState::oneMore.ticketFragmentID = 0;
    QFNetwork::RequestPacket<QFReqTicketChange>(ids)->delSuccessCallback = FollowUps::RefreshStoreHouse;
    QFSound::PlaySE("request08");
}

// The reply brings tickets and uses them at once; that lists the storehouse anew.
void SendServerTicketFragmentSummon(const StoreHouseItem& item, int32_t count) {
    QFNetwork::RequestPacket<QFReqMarketSummonMarketBuy>(item.ID, count)->delSuccessCallback =
        [item, count](QFNetResult& bought) {
            if (!bought.isSucces) return;
            UserStat& player = UserStat::MyStat();
            // The amount is worked out here, after success: 250 fragments at 100 each, used for
            // two summons, leave 250 - 2 * 100 = 50. A failed purchase has returned above and
            // changes nothing.
            player.SetFragment(item.TYPE, item.RSC_ID, StoreHouseGoods::Owned(item) - count * item.QUANTITY);
            // Remembers the fragments behind this summon; SendServerSummon sets the id back to 0
            // for summons from plain tickets.
            ClassUpUIPopupState::setTicketFragmentinfo(item.RSC_ID, item.ID);
            Game::Popup<StoreHousePopupState>().Refresh();
        };
}

void SpendHeroFragments(const StoreHouseItem& item) {
    using enum QFGuild::CONDITION_TYPE;
    // Takes the price of one hero from what is owned now, so it must run once for each successful
    // purchase: 130 owned at 50 each become 80.
    UserStat::MyStat().SetFragment(item.TYPE, item.RSC_ID, StoreHouseGoods::Owned(item) - item.QUANTITY);
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_HERO,
                                    {{MENU_INDEX, QFGuild::MENU_INDEX_VALUE::HERO_FRAGMENT_SUMMON},
                                     {GOODS_CONSUME_TYPE, item.TYPE},
                                     {GOODS_CONSUME_AMOUNT, item.QUANTITY}});
}

}  // namespace

void StoreHouseUIItemList::OnSummon(bool isRepeated) const {
    if (!Selected()) return;
    const StoreHouseItem item = *Selected();
    const StoreHouseGoods& goods = *StoreHouseGoods::Find(item.TYPE);
    const int32_t count = isRepeated ? StoreHouseGoods::RepeatCount(item) : 1;
    const bool isFragment = item.TYPE == UNIT_TICKET_FRAGMENT;

    // The count may be below 1, yet the limit is tested for at least one summon. So a reached
    // limit is told before any lack of tickets or fragments.
    if (SummonLimit::IsReached(goods.limit, StoreHouseGoods::LimitedId(item), std::max(count, 1)))
        return GameUI::ToastPopupMessegeWithTextID("Common_SummonLimited_ForVorad");
    // Has to precede the quiet return below, or a player with 80 of 100 fragments might get no
    // answer when the repeat count is 0.
    if (isFragment && StoreHouseGoods::Owned(item) < item.QUANTITY) return TellOfTooFewFragments();
    if (count < 1) return;
    // Fragments skip ReasonAgainst, as their amount was tested above.
    if (const std::string_view reason = isFragment ? "" : ReasonAgainst(item); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    // Asks for room for the whole count, before anything is sent. Goods without an inventory need
    // no room.
    if (goods.inventory && goods.inventory->isFullBy(count)) return goods.inventory->AskForRoom();
    isFragment ? SendServerTicketFragmentSummon(item, count) : SendServerSummon(item, count);
}

void StoreHouseUIItemList::OfferHero(const StoreHouseItem& item) {
    // Without the hero's data there is nothing to present, so the tap has no effect.
    if (!item.UNIT_RSC) return;
    Game::Push<UnitInfoPopupState>({.m_unit = HeroOfKind(item.UNIT_RSC->unit_rsc_id),
                                    .m_pos = PopupState::PopupPosition::RIGHT,
                                    .bAwakenSkillOpen = true,
                                    .okactionCB = [item] { OnFragmentSummon(item); },
                                    .buyKey = "Common_Gacha"});
    // Must follow Push, because it writes the price onto the button of the popup that is now on
    // top.
    CurrencyText::TellOn(Game::SubGameStateOBJECT()->Get("Popup/04Button_Buy/Text"), item.TYPE, item.QUANTITY,
                         item.RSC_ID);
}

void StoreHouseUIItemList::OnFragmentSummon(const StoreHouseItem& item) {
    // OfferHero opens for any amount, so that the player can look at the hero first. The amount
    // and the room are therefore tested here, on confirming.
    if (StoreHouseGoods::Owned(item) < item.QUANTITY) return TellOfTooFewFragments();
    if (StoreHouseGoods::kHeroes.isFullBy(1)) return StoreHouseGoods::kHeroes.AskForRoom();
    QFNetwork::RequestPacket<QFReqMarketSummonMarketBuy>(item.ID, 1)->delSuccessCallback = [item](QFNetResult& bought) {
        if (!bought.isSucces) return;
        // The fragments are taken off first, then the hero's popup goes, and Refresh last draws
        // the storehouse with the new amount.
        SpendHeroFragments(item);
        Game::PopSubGameState(Game::UNIT_INFO_POPUP_STATE, true);
        Game::Popup<StoreHousePopupState>().Refresh();
    };
}

void StoreHouseUIItemList::ProduceEquipment(const StoreHouseItem& item) {
    // The caller must pass a row that has a recipe; the pointer is not tested.
    const EquipmentCreateLegendary& recipe = *item.Equip_Create_Legendary;
    if (StoreHouseGoods::kEquipment.isFullBy(1)) return StoreHouseGoods::kEquipment.AskForRoomAndLeave();
    // One core below its amount is enough to refuse. Having exactly the amount will do: 30 of 30
    // passes, 29 of 30 does not.
    const bool isShort = std::ranges::any_of(recipe.material_info, [](const EquipmentCreateMaterial& core) {
        return UserStat::MyStat().GetCoreAmountByGoodsType(QFGoodsType::Type{core.cost_type}) < core.cost_amount;
    });
    if (isShort) return GameUI::ToastPopupMessegeWithTextID("StoreHouseUIItemList_CoreLack");
    QFNetwork::RequestPacket<QFReqEquipmentProduction>(recipe.index);
}

}  // namespace gh
