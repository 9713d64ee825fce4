/*
 * Runs the shop screen, where two levels of tabs choose a group of offers and, for summons, a
 * range of places within it. OpenPopup stores the tabs and holds the battle before it pushes the
 * state, because Start draws from those tabs. A tab change ends in ShowTab, which sets buttons,
 * texts and resource bars and then fills the list. Package data requested in Start come back
 * through UpdateGoods, GameLoop keeps the rows' timers current, and End gives a paused battle its
 * speed back.
 */
#include "features/shop/screens/ShopUIPopupState.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <vector>

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleSpeed.h"
#include "data/schema/ShopRows.h"
#include "engine/base/Time.h"
#include "engine/controls/RadioButton.h"
#include "features/packages/requests/QFReqCombineShopPackage.h"
#include "features/shop/Offers.h"
#include "features/shop/ShopOffer.h"
#include "features/shop/screens/ShopOfferRow.h"
#include "features/summons/SummonRates.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/InterruptActionManager.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/QFWebView.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

using enum ShopUIPopupState::TOP_MENU_TAP_STATE;
using enum ShopUIPopupState::TOP_MENU_SUBTAP_STATE;

const PopupClass<ShopUIPopupState> registered("Popup_ShopUI", kFullScreen);

constexpr std::string_view kList = "ClassUpUI/ShopItemList", kSubTabs = "ClassUpUI/12ShopSelect/05Title/SummonTab";

// --- The tabs

struct TabDesign {
    ShopUIPopupState::TOP_MENU_TAP_STATE tab;
    Offers::Group group;
    std::string_view tipKey;
    std::vector<ScreenBars::ShowPoints> points = {};  // What else its offers cost or bring.
};

// The search result is dereferenced unchecked, so a tab that can become topTapState must have a
// row here.
const TabDesign& DesignOf(ShopUIPopupState::TOP_MENU_TAP_STATE tab) {
    static const std::array<TabDesign, 5> kTabs{{
        {GACHA, Offers::Group::Summon, "", {GameUI::SetVisibleFPUI}},
        {CURRENCY, Offers::Group::Currency, "ShopUIPopupState_Tip_Crystal"},
        {LIMITED, Offers::Group::Limited, "ShopUIPopupState_Tip_Gold"},
        {ETC,
         Offers::Group::Etc,
         "ShopUIPopupState_Tip_Etc",
         {GameUI::SetVisibleAutoPlayPUI, GameUI::SetVisibleFPUI, GameUI::SetVisibleFarmingPUI}},
        {PACKAGE, Offers::Group::PackageInShop, "ShopUIPopupState_Tip_Package"},
    }};
    return *std::ranges::find(kTabs, tab, &TabDesign::tab);
}

struct SubTabDesign {
    ShopUIPopupState::TOP_MENU_SUBTAP_STATE subTab;
    std::string_view button;
    // The ranges adjoin without overlap, 0 to 5, 6 to 8, 9 to 12 and 13 to 99, so moving one bound
    // means moving its neighbour's too.
    int32_t firstPlace, lastPlace;
    std::string_view tipKey;
};

constexpr SubTabDesign kSummonTabs[] = {
    {HERO, "Button_Hero", 0, 5, "ShopUIPopupState_Tip_GachaHero"},
    {EQUIP, "Button_Equip", 6, 8, "ShopUIPopupState_Tip_GachaEquipment"},
    {JEWEL, "Button_jewel", 9, 12, "ShopUIPopupState_Tip_GachaJewel"},
    {PET, "Button_Pet", 13, 99, "ShopUIPopupState_Tip_GachaPet"},
};

std::string TabPath(ShopUIPopupState::TOP_MENU_TAP_STATE tab) {
    return Format("ClassUpUI/02TopMenu/{0}", tab);
}

std::string SubTabPath(const SubTabDesign& design) {
    return Format("{0}/{1}", kSubTabs, design.button);
}

// A new player's eye is led to the equipment.
bool IsEquipmentNews() {
    // Start counts the opening before it draws: from a count of 0, the fifth opening on the summon
    // tab gives 5 and still shows the icon, the sixth gives 6 and does not.
    constexpr int32_t kOpenings = 6;
    return UserDataManager::CurrentUserData()->ShopSummonTapEntryCount() < kOpenings;
}

void CountOpening() {
    UserData& account = *UserDataManager::CurrentUserData();
    account.SetShopSummonTapEntryCount(account.ShopSummonTapEntryCount() + 1);
}

}  // namespace

void ShopUIPopupState::OpenPopup(TOP_MENU_TAP_STATE tab, TOP_MENU_SUBTAP_STATE subTab) {
    auto& shop = Game::Popup<ShopUIPopupState>();
    shop.topTapState = tab;
    // Other tabs leave the stored sub tab alone. It must still be a valid one, for ShowTab looks
    // it up whatever the tab.
    if (tab == GACHA) shop.subTapState = subTab;
    shop.HoldBattle();
    Game::PushSubGameState(kId);
    InterruptActionManager::ExcuteManagerVisitShop();
}

void ShopUIPopupState::Start() {
    // Counts openings that land on the summons, not later switches to that tab.
    if (topTapState == GACHA) CountOpening();
    BindTap("ClassUpUI/Close_Button", [this] { Close(/*immediately=*/false); }, kChoose);
    for (const auto tab : {GACHA, CURRENCY, LIMITED, ETC, PACKAGE})
        BindTap(TabPath(tab), [this, tab] { OnTabButton(tab); });
    for (const SubTabDesign& design : kSummonTabs)
        BindTap(SubTabPath(design), [this, subTab = design.subTab] { OnSubTabButton(subTab); });
    BindTap(
        "ClassUpUI/03ShopInfoBox/button_Policy",
        [] { QFWebView::Instance().OpenWithURLString(QFNetwork::ShopPolicyURL()); }, kChoose);
    BindClick("ClassUpUI/03ShopInfoBox/button_GachaInfo", SummonRates::Open);
    SetActive(TabPath(LIMITED) + "/Flag_EVENT", true);
    // The tap hands over the offer of its row, so this one binding serves the whole list.
    Records<ShopOfferRow>(kList).OnTap("Buy_Button", [](const Shop* offer) { ShopOffer(*offer).Buy(); }, kChoose);
    ShowTab();
    UpdateCrestInfo();
    ExplainSummons();
    AskForPackages();
}

// Unless they are known, what is free would be sold.
void ShopUIPopupState::AskForPackages() {
    if (Game::netInitHelper().IsComputeField(RequestName<QFReqCombineShopPackage>())) return;
    // Success rebuilds the list, which ShowTab first filled without this answer; failure closes
    // the shop.
    QFNetwork::RequestPacket<QFReqCombineShopPackage>()->SetCallback(
        *RootObj(), [this](const QFNetResult& result) { result.isSucces ? UpdateGoods(true) : Close(); });
}

void ShopUIPopupState::InputListener() {
    InterruptActionManager::UpdateManager();
}

void ShopUIPopupState::GameLoop() {
    // During the tutorial the rows keep what Show gave them.
    if (!PlayerInfo::isTutorial())
        Records<ShopOfferRow>(kList).ForEachRow([](auto& row, const Shop*) { row.UpdateTimer(); });
}

void ShopUIPopupState::End() {
    ReleaseBattle();
}

void ShopUIPopupState::OnPressBackKey() {
    // Over a battle the back key does the same as the close button; elsewhere the base decides.
    Game::GameState == Game::BATTLE_STATE ? Close(/*immediately=*/false) : PopupState::OnPressBackKey();
}

// --- The tabs

void ShopUIPopupState::OnTabButton(TOP_MENU_TAP_STATE tab) {
    if (tab == topTapState) return;
    topTapState = tab;
    // Coming back to the summons later thus starts at the heroes. Tapping the current tab returns
    // above and keeps the sub tab.
    subTapState = HERO;
    QFSound::PlaySE(kClick);
    ShowTab();
}

void ShopUIPopupState::OnSubTabButton(TOP_MENU_SUBTAP_STATE subTab) {
    if (subTab == subTapState) return;
    subTapState = subTab;
    QFSound::PlaySE(kClick);
    ShowTab();
}

void ShopUIPopupState::ShowTab() {
    const TabDesign& design = DesignOf(topTapState);
    const SubTabDesign& summons = *std::ranges::find(kSummonTabs, subTapState, &SubTabDesign::subTab);
    Get<RadioButton>(TabPath(topTapState)).SetValue(true);
    // Set even while the sub tabs are hidden, so they are right when the summon tab shows them.
    Get<RadioButton>(SubTabPath(summons)).SetValue(true);
    SetActive(kSubTabs, topTapState == GACHA);
    SetActive("ClassUpUI/12ShopSelect/05Title/Text", topTapState != GACHA);
    SetActive(Format("{0}/Button_Equip/New_icon", kSubTabs), IsEquipmentNews());
    SetTextById("ClassUpUI/03ShopInfoBox/TextInfo", topTapState == GACHA ? summons.tipKey : design.tipKey);
    UpdateLinkUI();

    bars = {.points = design.points, .frame = true, .titleKey = "Common_Shop"};
    // Pets replace the summon tab's points rather than add to them.
    if (topTapState == GACHA && subTapState == PET) bars->points = {GameUI::SetVisiblePetPUI};
    ShowBars();
    SetShopItemScrollList();
}

void ShopUIPopupState::UpdateLinkUI() const {
    const bool isChina = QFServerManager::IsChinaUserAndLanguage();
    const bool hasPolicy = LocalizedText::GetLanguageCode() == "KOR";
    // Korean users get the rates on the summon tab alone; the other two conditions hold on each
    // tab.
    const bool hasRates =
        (topTapState == GACHA && QFServerManager::IsKoreaUser()) || isChina || SummonRates::IsForAll();
    // The policy text can appear without its button: the button depends on the Korean language
    // only.
    SetActive("ClassUpUI/03ShopInfoBox/Text_Policy", hasPolicy || isChina);
    SetTextById("ClassUpUI/03ShopInfoBox/Text_Policy", isChina ? "Common_ShopPolicyForVorad" : "Common_ShopPolicy");
    SetActive("ClassUpUI/03ShopInfoBox/button_Policy", hasPolicy);
    SetActive("ClassUpUI/03ShopInfoBox/button_GachaInfo", hasRates);
}

// One of the phone's stores has a currency of its own, in which its members pay.
void ShopUIPopupState::UpdateCrestInfo() const {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    const auto market = static_cast<InAppInfo::MarketType>(phone.GetMarket());
    const bool paysInCrests = market == InAppInfo::MarketType::Crest && !PlayerInfo::isGuestPlay;
    SetActive("ClassUpUI/12ShopSelect/05Title/Crest", paysInCrests);
    if (!paysInCrests) return;
    SetText("ClassUpUI/12ShopSelect/05Title/Crest/Text_num",
            Format("{0:N0}{1}", phone.GetCrestBalance(), LocalizedText::Get("Common_CrestCurrency")));
}

void ShopUIPopupState::ExplainSummons() const {
    if (topTapState != GACHA || TutorialManager::IsTutorialCleared(TutorialType::StoreMenu)) return;
    GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_UNIT_GASHAPON);
    // Marked as soon as the explanation opens, so it does not come again even if the player leaves
    // at once.
    TutorialManager::SetTutorialClear(TutorialType::StoreMenu);
}

// --- The offers

void ShopUIPopupState::SetShopItemScrollList() {
    // Outside the summons the range runs from 0 to the last row's bound, 99. It is read by index,
    // so the pet row must stay fourth.
    int32_t first = 0, last = kSummonTabs[3].lastPlace;
    if (topTapState == GACHA) {
        const SubTabDesign& summons = *std::ranges::find(kSummonTabs, subTapState, &SubTabDesign::subTab);
        first = summons.firstPlace;
        last = summons.lastPlace;
    }
    Records<ShopOfferRow>(kList).Show(Offers::ListOf(DesignOf(topTapState).group, first, last));
}

void ShopUIPopupState::UpdateGoods(bool isDataUpdated) {
    // An answer may arrive after the shop has closed, when there is nothing to redraw.
    if (!IsOpen()) return;
    UpdateCrestInfo();
    // New data can add or remove offers, so the list is fetched again; otherwise the present rows
    // are enough.
    isDataUpdated ? SetShopItemScrollList() : Records<ShopOfferRow>(kList).Refresh();
}

void ShopUIPopupState::ScrollTo(QFGoodsType::Type goods) {
    if (!IsOpen()) return;
    auto& list = Records<ShopOfferRow>(kList);
    // Searches just the list of the current tab and takes the first offer of that type; without a
    // match the list stays where it is.
    const auto offer = std::ranges::find(list.All(), goods, &Shop::Type);
    if (offer != list.All().end()) list.ScrollTo(*offer);
}

// --- Over a battle

// A paused battle stands still, and the shop must not.
void ShopUIPopupState::HoldBattle() {
    Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
    const bool isPaused = battle && battle->isBattlePause;
    // -1 marks that there is nothing to restore. The scale has to be saved before the next line
    // changes the speed.
    m_prevGameSpeed = isPaused ? Time::TimeScale() : -1;
    if (isPaused) battle->speed.SetGameSpeed(BattleSpeed::kNormal);
}

void ShopUIPopupState::ReleaseBattle() {
    Battle* battle = Battle::Instance();
    // The battle can be gone by the time the shop closes, hence the second test.
    if (m_prevGameSpeed < 0 || !battle) return;
    // What was saved is a time scale, but SetGameSpeed takes a step: a saved timeScale2X becomes
    // 2, and a saved 0 becomes kStopped. Scales are compared exactly, and one that is not listed
    // falls back to normal speed.
    constexpr std::pair<float, int32_t> kSpeeds[] = {
        {Battle::timeScale1X, 1}, {Battle::timeScale2X, 2}, {Battle::timeScale3X, 3}, {0, BattleSpeed::kStopped}};
    const auto* speed = std::ranges::find(kSpeeds, m_prevGameSpeed, &std::pair<float, int32_t>::first);
    battle->speed.SetGameSpeed(speed == std::end(kSpeeds) ? BattleSpeed::kNormal : speed->second);
}

}  // namespace gh
