#include "features/items/screens/SummonUnitListConfirmPopup.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilColor.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TicketRows.h"
#include "features/heroes/UnitIcon.h"
#include "features/items/QFTicketManager.h"
#include "features/items/requests/QFReqTicketTargetUpdate.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const PopupClass<SummonUnitListConfirmPopup> registered("StoreHouse/Popup_SummonUnitSelectConfirm");

constexpr std::string_view kCost = "Popup/BT01_Yes/CurrencyText";

// True when the player has been told that the price is too high.
bool IsTooDear(const SpecialTicketUnitReset& price) {
    const auto currency = QFGoodsType::Type{price.condition_type};
    if (QFGoodsTypeInstance::OwnedAmount(currency).value_or(price.cost) >= price.cost) return false;
    if (currency == DIAMOND) GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    if (currency == GOLD) GameUI::OfferShop("Common_GuideNeedGold", GameUI::OpenShop_GoldTap_Button);
    if (currency == CRYSTAL) GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    return true;
}

}  // namespace

void SummonUnitListConfirmPopup::OnOpen(int32_t ticketRscId, int32_t heroRscId) {
    Game::Push<SummonUnitListConfirmPopup>({ticketRscId, heroRscId});
}

int32_t SummonUnitListConfirmPopup::ChangeCount() const {
    const TicketInfo* choice = QFTicketManager::GetUnitTicketInfo(given.ticket_rsc_id);
    return choice ? choice->target_change_count : 0;
}

const SpecialTicketUnitReset* SummonUnitListConfirmPopup::Price() const {
    const auto& prices = Game::RSC().special_ticket_unit_reset->list;
    const int32_t count = ChangeCount();
    return count < kMostChoices && count < std::ssize(prices) ? &prices[count] : nullptr;
}

void SummonUnitListConfirmPopup::Start() {
    BindClick("Popup/BT01_Yes", &SummonUnitListConfirmPopup::OnSelect);

    const auto hero = std::make_shared<QFUnitInstance>();
    hero->id = given.select_unit_rsc_id;
    hero->SetRSC_ID(given.select_unit_rsc_id);
    hero->lv = 1;
    auto& icon = Get<UnitIcon>("Popup/Anchor/Icon");
    icon.SetPlainUnit(hero);
    icon.UnSetMark(UnitIcon::MarkType::Mark_Quality);

    const SpecialTicketUnitReset* price = ChangeCount() > 0 ? Price() : nullptr;
    std::string warning = LocalizedText::Get("SummonUnitListConfirmPopup_Info");
    if (price && price->cost == 0)
        warning +=
            "\n\n" + Util::GetColorTag({0, 1, 0, 1}) + LocalizedText::Get("SummonUnitListConfirmPopup_FirstResetCost");
    SetText("Popup/Text_Warning", warning);
    SetActive(kCost, price && price->cost > 0);
    if (price && price->cost > 0)
        Get<CurrencyText>(kCost).SetCost(QFGoodsType::Type{price->condition_type}, price->cost);
}

void SummonUnitListConfirmPopup::OnSelect() {
    const SpecialTicketUnitReset* price = Price();
    if (!price) return GameUI::ToastPopupMessegeWithTextID("SummonUnitListPopup_CannotSelectByLimitedResetCount");
    const ChosenForTicket chosen = given;
    Close();
    if (IsTooDear(*price)) return;
    QFNetwork::RequestPacket<QFReqTicketTargetUpdate>(UNIT_TICKET, chosen.ticket_rsc_id,
                                                      std::vector{chosen.select_unit_rsc_id});
}

}  // namespace gh
