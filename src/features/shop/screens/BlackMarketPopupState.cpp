/*
 * Runs the market whose goods cost gold, on top of the flow in MarketPopupState. It supplies the
 * goods, their countdown and the purchase request, and adds a paid renewal and an extra slot that
 * can be opened. The merchant's speech follows state_, which is set when the popup is opened,
 * after a renewal and after a purchase. Crystals pay for a renewal, gold for the goods, and each
 * is compared with its price before anything is asked of the server.
 */
#include "features/shop/screens/BlackMarketPopupState.h"

#include <array>

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/QuestRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/guild/GuildMissionManager.h"
#include "features/shop/BalckMarketInfoList.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/requests/QFReqMarketBlackMarketBuy.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/screens/BlackMarketSlotOpenPopupState.h"
#include "features/shop/screens/MarketTimer.h"
#include "features/shop/screens/RefreshRequestPopupState.h"
#include "features/summons/SummonLimit.h"
#include "features/tutorials/TutorialType.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using GoodsType = QFGoodsType::Type;

const PopupClass<BlackMarketPopupState> registered("Popup_BlackMarketUI");

constexpr auto kRefreshLimit = SummonLimit::Action::BLACKMARKET_REFRESH;

int32_t RefreshCost() {
    return GeneralData::GetGeneralData().blackMarketInfo.blackmarket_refresh_cost;
}

// Tells guild missions and the guide quest about a finished purchase. An item priced at 500 counts
// as 500 gold consumed for the guild, and as 500 for the quest.
void ReportPurchase(const MarketItem& item) {
    using enum QFGuild::CONDITION_TYPE;
    using Place = QFGuild::MENU_INDEX_VALUE;
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GOODS_CONSUME, {{MENU_INDEX, Place::BLACKMARKET_BUY},
                                                                           {GOODS_CONSUME_TYPE, GoodsType::GOLD},
                                                                           {GOODS_CONSUME_AMOUNT, item.PRICE}});
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GET_SUMMON_HERO_TICKET,
                                    {{MENU_INDEX, Place::BLACKMARKET_BUY}, {RSC_ID, item.ID}});
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::USAGE_GOLD_AT_BLACKMARKET, item.PRICE);
}

void ReportRarePiece(const QFEquipmentInstance& piece) {
    using Rarity = Equipment::EQUIPMENT_RARITY;
    using Purpose = Achievement::PURPOSE_TYPE;
    // A piece without its data row has no rarity to go by, so it counts for no achievement.
    if (!piece.RSC()) return;
    if (piece.RSC()->Rarity() == Rarity::LEGEND)
        AchievementManager::DoAchievement(Purpose::GET_LEGEND_EQUIPMENT_COUNT, 1);
    if (piece.RSC()->Rarity() == Rarity::GOD) AchievementManager::DoAchievement(Purpose::GET_GOD_EQUIPMENT_COUNT, 1);
}

}  // namespace

BlackMarketPopupState::BlackMarketPopupState()
    : MarketPopupState(
          {Mark::BlackMarket, TutorialType::BlackMarket, Timers::BLACK_MARKET_TIMER, UpdateRemainTimeCallback}) {
    bars = {.frame = true, .titleKey = "BlackMarketPopupState_Title"};
}

void BlackMarketPopupState::OpenPopup(MarketState state) {
    // Stored before the popup is pushed, because Start reads it to choose the first speech.
    Game::Popup<BlackMarketPopupState>().state_ = state;
    Game::PushSubGameState(kId);
}

// The timer takes a plain callback, so this static method finds the popup and passes the tick on
// to it.
void BlackMarketPopupState::UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer) {
    Game::Popup<BlackMarketPopupState>().Tick(timer);
}

void BlackMarketPopupState::SetState(MarketState state) {
    // In the order of MarketState, whose value is the index: NewArrived is 0 and takes the first
    // key, SoldOut is 5 and takes the last. A new state needs its key at the same place, or at()
    // throws.
    constexpr std::array<std::string_view, 6> kSpeeches{
        "BlackMarketPopupState_SpeakNew",     "BlackMarketPopupState_SpeakNormal",
        "BlackMarketPopupState_FriendShipUp", "BlackMarketPopupState_FriendShipDown",
        "BlackMarketPopupState_SpeakRare",    "BlackMarketPopupState_SpeakSoldOut"};
    state_ = state;
    // A closed popup only remembers the state. Start passes it here again.
    if (IsOpen()) Speak(kSpeeches.at(static_cast<size_t>(state)));
}

void BlackMarketPopupState::Start() {
    MarketPopupState::Start();
    BindClick("Refresh_Button", &BlackMarketPopupState::OnRefreshButton);
    // Only the label is fixed here. The cost is read anew when the button is pressed.
    Get<CurrencyText>("Refresh_Button/Cost").SetCost(GoodsType::CRYSTAL, RefreshCost());
    ShowLimit();
    SetState(state_);
}

// --- The goods

std::vector<MarketPopupState::Item> BlackMarketPopupState::Items() const {
    return Game::balckMarketInfoList().itemList;
}

void BlackMarketPopupState::StartTimer() const {
    Get<BlackMarketTimer>("Notice/Text_Time").StartRemainTimer();
}

// Tick asks this to decide whether a list should be requested or, with the popup closed, the
// building marked.
bool BlackMarketPopupState::CheckRefresh() const {
    return Game::balckMarketInfoList().NEW();
}

QFNetResultPtr BlackMarketPopupState::RequestList() {
    // May give null, which Tick takes as nothing to wait for.
    return AskAgain::IfPassed<QFReqMarketBlackMarketList>(Game::balckMarketInfoList().REFRESH_TIME);
}

// Reached after a renewal by time and after a paid one, so the limit text is written again in both
// cases.
void BlackMarketPopupState::OnRenewed() {
    ShowLimit();
    SetState(MarketState::NewArrived);
}

// --- New ones for crystals

void BlackMarketPopupState::ShowLimit() const {
    SummonLimit::Show(*this, "Text_Limit_vorad", kRefreshLimit, 0);
}

void BlackMarketPopupState::OnRefreshButton() {
    // Crystals are looked at first, then the refresh limit, and only then is the player asked.
    // Having exactly the cost is enough.
    if (UserStat::MyStat().Crystal() < RefreshCost())
        return GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    if (SummonLimit::IsReached(kRefreshLimit, 0))
        return GameUI::ToastPopupMessegeWithTextID("Common_RefreshLimited_ForVorad");
    RefreshRequestPopupState::OpenPopup(RefreshCost(), [this] { Refresh(); });
}

// Sends the paid form of the list request. Neither the achievement nor the new list comes before
// the server has agreed. The achievement counts even if the popup was closed meanwhile, while
// ShowRenewed then does nothing.
void BlackMarketPopupState::Refresh() {
    const auto request = QFNetwork::RequestPacket<QFReqMarketBlackMarketList>(QFReqMarketBlackMarketList::Paid);
    request->delSuccessCallback = [this](const QFNetResult& result) {
        if (!result.isSucces) return;  // The former goods remain.
        AchievementManager::DoAchievement(Achievement::PURPOSE_TYPE::CHANGE_GOODSLIST_FOR_BLACKMARKET, 1);
        ShowRenewed();
    };
}

// --- A purchase

void BlackMarketPopupState::OnSelect(const Item& item) {
    const int32_t level = Game::RSC().general->blackmarket_extra1_open_level;
    // Anything with goods in it, the extra slot included, takes the common way. What remains is
    // empty, and only an empty extra slot answers a tap.
    if (item->TYPE != GoodsType::NONE) return MarketPopupState::OnSelect(item);
    if (!item->IsExtraSlot) return;
    // Reaching the level is enough: if it is 90, a player at 89 gets the toast and one at 90 is
    // asked to buy the slot.
    if (UserStat::MyStat().Level() < level)
        GameUI::ToastPopupMessege(LocalizedText::Get("BlackMarketUIItemList_CannotOpenSlotByLevel", level));
    else
        BlackMarketSlotOpenPopupState::OpenPopup();
}

bool BlackMarketPopupState::MayBuy(const MarketItem& item) const {
    // Room is checked only once the gold suffices, so a player lacking both hears about the gold
    // first.
    if (UserStat::MyStat().Gold() >= item.PRICE) return HasRoom(item);
    GameUI::OfferShop("Common_GuideNeedGold", GameUI::OpenShop_GoldTap_Button);
    return false;
}

QFNetResultPtr BlackMarketPopupState::RequestPurchase(const MarketItem& item) {
    return QFNetwork::RequestPacket<QFReqMarketBlackMarketBuy>(item);
}

void BlackMarketPopupState::OnBought(const MarketItem& item) {
    ReportPurchase(item);
    // The cast gives null for goods that are no equipment, and for an item without a thing, so
    // these skip the rarity report.
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(item.thing.get())) ReportRarePiece(*piece);
    // SendServerBuyItem has marked the offer as bought before it calls this, so the list is asked
    // with this purchase counted in.
    SetState(Game::balckMarketInfoList().IsSoldOut() ? MarketState::SoldOut : MarketState::Normal);
}

}  // namespace gh
