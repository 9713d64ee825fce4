/*
 * Runs what both markets share: the list, the details of an offer, its purchase and the renewal. A
 * tap leads through OnSelect to a details popup, whose buy action leads through OnBuy and a
 * confirmation to SendServerBuyItem. A successful answer marks the offer, informs the derived
 * class and draws the list again. Beside this, Tick watches for goods that are due and requests
 * them while the popup is open. Derived classes supply the goods, the checks and the requests.
 */
#include "features/shop/screens/MarketPopupState.h"

#include <algorithm>
#include <optional>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentInfoExtendPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/StoreHouseGoods.h"
#include "features/items/screens/EtcInfoPopupState.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "features/shop/MarketItem.h"
#include "features/shop/screens/BuyRequestPopupState.h"
#include "features/shop/screens/MarketItemRow.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/FollowUps.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using GoodsType = QFGoodsType::Type;

constexpr std::string_view kKeeper = "BubblePlacement", kNotice = "Popup01_Info";

// What explains an offer, and its button that buys.
struct Details {
    SUB_GAME_STATE popup;
    std::string_view buyButton;
};

// TellPrice and CloseDetails both go by this table. A details popup that ShowDetails can open has
// to be listed, or it gets no price from here and stays open when the list changes.
constexpr Details kDetails[] = {
    {Game::UNIT_INFO_POPUP_STATE, "Popup/04Button_Buy"},
    {Game::EQUIPMENT_INFO_POPUP_STATE, "Popup/Buy_Button"},
    {Game::EQUIPMENT_INFO_EXTEND_POPUP_STATE, "Popup/Buy_Button"},
    {Game::JEWEL_INFO_POPUP_STATE, "Popup/03Button_Buy"},
    {Game::ETC_INFO_POPUP_STATE, "Popup/03Button_Buy"},
};

// The buy confirmation is opened from the details, so it is taken off before them.
void CloseDetails() {
    Game::PopSubGameState(Game::BUY_REQUEST_POPUP_STATE, true);
    Game::PopSubGameState(Game::REFRESH_REQUEST_POPUP_STATE, true);
    for (const Details& details : kDetails) Game::PopSubGameState(details.popup, true);
}

void TellPrice(const MarketItem& item) {
    // Looks only at the topmost popup, so this has to run straight after the details were opened.
    // If another one is on top, nothing is written.
    const auto details = std::ranges::find(kDetails, Game::TopSubGameState(), &Details::popup);
    if (details == std::end(kDetails)) return;
    const ObjectPart button(Game::SubGameStateOBJECT()->Get(details->buyButton));
    button.SetActive("Cost", true);
    button.Get<CurrencyText>("Cost").SetCost(item.ASSET_TYPE, item.PRICE);
}

void LeaveForHeroHall(SlotExpandType full) {
    CloseDetails();
    FollowUps::OpenHeroHall(full);
}

}  // namespace

// --- The screen

MarketPopupState::List& MarketPopupState::Rows() const {
    return Records<MarketItemRow>("GoodsList");
}

void MarketPopupState::Start() {
    BindTap("Close_Button", [this] { Close(); }, kChoose);
    BindClick("Notice", &MarketPopupState::OnNotice);
    BindClick("Popup01_Info/03Button_Ok", &MarketPopupState::OnNotice);
    Rows().OnTap("", [this](const Item& item) { OnSelect(item); });
    ShowItems();
}

// The player has seen the new goods.
void MarketPopupState::End() {
    // Clears the mark that Tick sets on the building while the popup is closed.
    VillageNotificationMarkCenter::Instance().SetMarkByType(market_.mark, 0);
}

// Whatever explained an offer has closed.
void MarketPopupState::OnTop() {
    // Undoes what OnSelect did: no row is selected, the notice is hidden and the merchant is back.
    Rows().Select(std::nullopt);
    SetActive(kNotice, false);
    NPCPlay(true);
}

void MarketPopupState::NPCPlay(bool on) const {
    SetActive(kKeeper, on);
}

void MarketPopupState::Speak(std::string_view key) const {
    SetTextById("BubblePlacement/BubbleTalk/Text", key);
}

void MarketPopupState::OnNotice() {
    // Notice and merchant share one place, so the notice's former state becomes the merchant's new
    // one: hiding the notice brings the merchant in.
    const bool isShown = Get(kNotice).ActiveSelf();
    SetActive(kNotice, !isShown);
    NPCPlay(isShown);
}

void MarketPopupState::ListRefresh() {
    // A closed popup needs no redraw, since Start shows the current items anyway.
    if (!IsOpen()) return;
    CloseDetails();
    ShowItems();
}

void MarketPopupState::ShowItems() {
    Rows().Show(Items());
    StartTimer();
}

// --- The renewal of the goods

void MarketPopupState::ShowRenewed() {
    // The answer may come after the player has closed the popup.
    if (!IsOpen()) return;
    ListRefresh();
    OnRenewed();
}

void MarketPopupState::Tick(const Timers::Timer& timer) {
    // Outside the village a running timer is ended, and the return skips the update below.
    if (Game::GameState != Game::PLAY_STATE) {
        if (timer) timer->EndAction();
        return;
    }
    if (IsOpen()) {
        // Null both when nothing is due and when RequestList declines to ask, so ticks in between
        // add no further callback.
        const QFNetResultPtr request = CheckRefresh() ? RequestList() : nullptr;
        if (request) request->onAnswer = [this] { ShowRenewed(); };
    } else if (CheckRefresh() && QFSocial::isHome && TutorialManager::IsStartLevelReached(market_.tutorial)) {
        // A closed market requests nothing here. It only marks its building, and only at home and
        // once the tutorial's level is reached.
        VillageNotificationMarkCenter::Instance().SetMarkByType(market_.mark, 1);
    }
    // Hands over the market's own callback, through which the timer gets back to Tick.
    Timers::UpdateInstance(market_.timer, QFNetwork::EstimatedCurrentServerTime(), market_.onTick,
                           Timers::RefreshType::AllTime, Timers::RefreshTimeZone::ServerTime);
}

// --- A purchase

void MarketPopupState::OnSelect(const Item& item) {
    // A sold offer stays in the list but no longer reacts.
    if (item->BUY) return;
    NPCPlay(false);
    SetActive(kNotice, false);
    Rows().Select(item);
    ShowDetails(item);
    TellPrice(*item);
}

void MarketPopupState::ShowDetails(const Item& item) {
    // Holds the item by shared pointer, so it outlives a list that is replaced while the details
    // are open.
    const std::function<void()> buy = [this, item] { OnBuy(item); };
    // The order goes from the particular to the general: the kinds with a popup of their own
    // first, then any other thing, then a data row, and last the bare type and count.
    if (const auto hero = std::dynamic_pointer_cast<QFUnitInstance>(item->thing))
        return UnitInfoPopupState::OpenPopup_Buy(hero, PopupPosition::LEFT, /*hideStats=*/false, {}, buy);
    if (const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(item->thing))
        return piece->IsViewFitUnits() ? EquipmentInfoExtendPopupState::OpenPopupBuy(piece, {}, buy)
                                       : EquipmentInfoPopupState::OpenPopupBuy(piece, PopupPosition::LEFT, {}, buy);
    if (const auto jewel = std::dynamic_pointer_cast<QFJewelInstance>(item->thing))
        return JewelInfoPopupState::OpenPopupBuy(jewel, PopupPosition::LEFT, {}, buy);
    if (item->thing) return EtcInfoPopupState::OpenPopup_YesNo(item->thing, PopupPosition::LEFT, {}, buy);

    // Fragments and boosters that come without a thing are explained by their row. If no row is
    // found, the last line still shows type and count.
    if (const auto* fragment =
            item->TYPE == GoodsType::UNIT_FRAGMENT ? FindGoodsRow(&GhRSC::unit_fragment, item->RSC_ID) : nullptr)
        return EtcInfoPopupState::OpenPopup_YesNo(*fragment, PopupPosition::LEFT, {}, buy);
    if (const auto* booster = UserStat::IsBooster(item->TYPE) ? FindGoodsRow(&GhRSC::boost, item->RSC_ID) : nullptr)
        return EtcInfoPopupState::OpenPopup_YesNo(*booster, PopupPosition::LEFT, {}, buy);
    EtcInfoPopupState::OpenPopup_YesNo(item->TYPE, item->COUNT, PopupPosition::LEFT, {}, buy);
}

bool MarketPopupState::HasRoom(const MarketItem& item) {
    return StoreHouseGoods::Inventory::HasRoomFor(item.TYPE, 1, LeaveForHeroHall);
}

void MarketPopupState::OnBuy(const Item& item) {
    // BUY is tested again because the offer may have been marked since its details were opened.
    if (!item->BUY && MayBuy(*item)) BuyRequestPopupState::OpenPopup(*item, [this, item] { SendServerBuyItem(item); });
}

void MarketPopupState::SendServerBuyItem(const Item& item) {
    RequestPurchase(*item)->delSuccessCallback = [this, item](QFNetResult& result) {
        // This callback also runs for a refused purchase. The offer then stays unmarked and the
        // list as it is.
        if (!result.isSucces) return;
        // An answer that came by itself may have made the list anew.
        for (const Item& offered : Items()) offered->BUY |= offered->IsSameAs(*item);
        // Comes after the marking and before the redraw, so the derived class sees the offer as
        // bought. The captured item serves even if the list no longer holds it.
        OnBought(*item);
        ListRefresh();
    };
}

}  // namespace gh
