/*
 * Runs the market that takes honor points, on top of the flow in MarketPopupState. Its goods are
 * split into daily, weekly and monthly tabs, and category_ says which one is shown. The list and
 * the countdown both read it, so it has to be set before either is drawn. Renewal is watched for
 * all categories together.
 */
#include "features/shop/screens/PointMarketPopupState.h"

#include <algorithm>
#include <array>

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "features/guild/GuildMissionManager.h"
#include "features/shop/requests/QFReqMarketPointMarketBuy.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/shop/screens/MarketTimer.h"
#include "features/tutorials/TutorialType.h"
#include "lobby/GameUIResourceBar.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using GoodsType = QFGoodsType::Type;
using Category = PointMarketInfoList::Category;

const PopupClass<PointMarketPopupState> registered("Popup_PointMarketUI");

struct Tab {
    Category category;
    std::string_view button, titleKey, textKey;
};

// Each category a tab can select needs its row here, since ShowTab uses the row it finds without
// testing for a miss.
constexpr Tab kTabs[] = {
    {Category::Daily, "03DailyButton", "Common_PointMarketDaily", "PointMarketUIItemList_DailyExp"},
    {Category::Weekily, "04WeeklyButton", "Common_PointMarketWeekly", "PointMarketUIItemList_WeeklyExp"},
    {Category::Monthly, "05MonthlyButton", "Common_PointMarketMonthly", "PointMarketUIItemList_MonthlyExp"},
};

}  // namespace

PointMarketPopupState::PointMarketPopupState()
    : MarketPopupState(
          {Mark::PointMarket, TutorialType::PointMarket, Timers::POINT_MARKET_TIMER, UpdateRemainTimeCallback}) {
    bars = {
        .points = {GameUI::SetVisibleHonorPointUI}, .frame = true, .titleKey = "PointMarketPopupState_PointMarketName"};
}

void PointMarketPopupState::OpenPopup(MarketState state) {
    // Set before the push, because Start picks the greeting by it.
    Game::Popup<PointMarketPopupState>().state_ = state;
    Game::PushSubGameState(kId);
}

void PointMarketPopupState::UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer) {
    Game::Popup<PointMarketPopupState>().Tick(timer);
}

void PointMarketPopupState::Start() {
    constexpr std::array<std::string_view, 4> kGreetings{
        "PointMarketPopupState_SpeakNew", "PointMarketPopupState_SpeakNewLimited", "PointMarketPopupState_SpeakNormal",
        "PointMarketPopupState_SpeakSoldOut"};
    // Must come before the base's Start, which already draws the items of category_. A remembered
    // monthly tab whose goods are gone thus falls back to the daily one.
    if (Items().empty()) category_ = Category::Daily;  // Else it opens on the same tab again.
    MarketPopupState::Start();
    for (const Tab& tab : kTabs) BindClick(tab.button, [this, category = tab.category] { OnTab(category); });
    // The state's value is the index, so the keys must keep the order of MarketState. at() throws
    // for a state without a key.
    Speak(kGreetings.at(static_cast<size_t>(state_)));
    ShowTab();
}

// --- The tabs

void PointMarketPopupState::OnTab(Category category) {
    // The new category goes first, as ListRefresh fetches the items and starts the countdown by
    // it.
    category_ = category;
    ListRefresh();
    ShowTab();
    // ShowTab hides the notice, so the merchant who had made room for it has to return.
    NPCPlay(true);
}

void PointMarketPopupState::ShowTab() {
    const Tab& tab = *std::ranges::find(kTabs, category_, &Tab::category);
    // The monthly tab can be chosen only while it has goods.
    SetActive("05MonthlyButton", !Game::pointMarketInfoList().ItemsOf(Category::Monthly).empty());
    Get<RadioButton>(tab.button).SetValue(true);
    SetTextById("Notice/Text_Title", tab.titleKey);
    SetTextById("Popup01_Info/00Title_Name", tab.titleKey);
    SetTextById("Popup01_Info/02Text/02Info", tab.textKey);
    SetActive("Popup01_Info", false);
}

// --- The goods

std::vector<MarketPopupState::Item> PointMarketPopupState::Items() const {
    return Game::pointMarketInfoList().ItemsOf(category_);
}

void PointMarketPopupState::StartTimer() const {
    auto& timer = Get<PointMarketTimer>("Notice/Text_Time");
    // Has to be set before the start, which writes the remaining time at once.
    timer.category = category_;
    timer.StartRemainTimer();
}

bool PointMarketPopupState::CheckRefresh() const {
    const PointMarketInfoList& goods = Game::pointMarketInfoList();
    // An empty list never counts as due, so Tick neither requests goods nor marks the building for
    // it.
    return !goods.itemList.empty() && goods.NEW();
}

QFNetResultPtr PointMarketPopupState::RequestList() {
    // The earliest renewal decides: with times of 1000, 5000 and 9000 it goes by 1000. The list of
    // times must not be empty, as min requires a value.
    return AskAgain::IfPassed<QFReqMarketPointMarketList>(std::ranges::min(Game::pointMarketInfoList().refreshTimes));
}

void PointMarketPopupState::OnRenewed() {
    // The monthly goods may have come or gone with the new list, so the tabs are set up again.
    ShowTab();
}

// --- A purchase

bool PointMarketPopupState::MayBuy(const MarketItem& item) const {
    // A price of 500 with 420 points leaves 80 lacking, the number the message names. Zero or less
    // means the points suffice.
    const int32_t lacking = item.PRICE - UserStat::MyStat().HonorPoint();
    // Room is checked before the points, so a player lacking both is first told about the room.
    if (!HasRoom(item) || item.ASSET_TYPE != GoodsType::HONORS_POINT) return false;
    if (lacking <= 0) return true;
    GameUI::OpenMessagePopup(LocalizedText::Get("Common_Notice"), LocalizedText::Get("Common_NeedHonorPoint", lacking));
    return false;
}

QFNetResultPtr PointMarketPopupState::RequestPurchase(const MarketItem& item) {
    return QFNetwork::RequestPacket<QFReqMarketPointMarketBuy>(item);
}

void PointMarketPopupState::OnBought(const MarketItem& item) {
    using enum QFGuild::CONDITION_TYPE;
    // Reports the full price as honor points consumed, once the server has confirmed the purchase.
    GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GOODS_CONSUME,
                                    {{GOODS_CONSUME_TYPE, GoodsType::HONORS_POINT},
                                     {GOODS_CONSUME_AMOUNT, item.PRICE},
                                     {MENU_INDEX, QFGuild::MENU_INDEX_VALUE::HORNORSHOP_BUY}});
}

}  // namespace gh
