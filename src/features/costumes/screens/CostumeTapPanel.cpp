/*
 * Lists the heroes who have costumes and shows, for the selected one, a costume with its prices or
 * its wear button. The pager holds the selected hero and costume, and the other methods read them
 * from there, so update() makes sure of a selection before it marks the costume as seen and draws
 * the offer. A tap on another hero, a call from the pager and a change in whether an event sale
 * runs lead back to update(); on other ticks GameLoop() redraws only the offer.
 */
#include "features/costumes/screens/CostumeTapPanel.h"

#include <algorithm>
#include <tuple>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/ShopRows.h"
#include "engine/controls/Button.h"
#include "features/costumes/CostumeManager.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/packages/screens/PackageCostumePopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/shop/Offers.h"
#include "features/shop/screens/ShopPopupState.h"
#include "lobby/GameUIResourceBar.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using CostumeState = QFCostumeInstance::COSTUME_STATE;

constexpr std::string_view m_buyCostumePointBtn = "01HeroCostume/Button/Button_CostumeCard",
                           m_buyCostumeCashBtn = "01HeroCostume/Button/Button_Cash",
                           m_wearCostumeBtn = "01HeroCostume/Button/Button_Normal",
                           m_disableCostumeBtn = "01HeroCostume/Button/Button_Disable";
// Side by side, the two buttons stand 290 apart and are 264 wide, which leaves 26 between them.
// Whoever changes a position or m_twoBtnSize has to keep that sum in mind.
constexpr Vector3 m_leftXBtnPos{-145, 0, -5}, m_rightXBtnPos{145, 0, -5}, m_centerBtnPos{0, 0, -5};
constexpr Vector2 m_oneBtnSize{320, 100}, m_twoBtnSize{264, 100};
constexpr float kPriceFontSize = 38;

// --- What a costume that is on sale can be paid with

bool IsSoldForPoints(CostumeState state) {
    using enum CostumeState;
    // Works by exclusion, so PURCHASED passes here and in IsSoldForCash() as well. ShowPrices()
    // therefore takes the answer only for a costume that ChooseButton() has no button for.
    return state != ONLY_EVENT_CASH && state != ONLY_CASH && state != ONLY_EVENT_PACKAGE;
}

bool IsSoldForCash(CostumeState state) {
    return state != CostumeState::ONLY_EVENT_COSTUME_POINT && state != CostumeState::ONLY_COSTUME_POINT;
}

bool IsSoldInPackage(CostumeState state) {
    using enum CostumeState;
    return state == ONLY_EVENT_PACKAGE || state == EVENT_COSTUME_POINT_AND_PACKAGE ||
           state == COSTUME_POINT_AND_EVENT_PACKAGE;
}

QFGoodsType::Type CurrencyOf(const QFCostumeInstance& costume) {
    return static_cast<QFGoodsType::Type>(costume.CostumePointGoodsType());
}

// Knows three currencies; for another one it returns false and the purchase goes on. With a price
// of 300, a balance of 299 brings the message and true, while 300 is enough.
bool TellIfTooDear(const QFCostumeInstance& costume) {
    using enum QFGoodsType::Type;
    const UserStat& goods = UserStat::MyStat();
    const QFGoodsType::Type currency = CurrencyOf(costume);
    const int32_t price = costume.CostumePointAmount();
    if (currency == COSTUME_POINT && goods.CostumePoint() < price) {
        GameUI::ToastPopupMessegeWithTextID("CostumeTapPanel_NotEnoughCostumePoint");
    } else if (currency == CRYSTAL && goods.Crystal() < price) {
        GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
    } else if (currency == DIAMOND && goods.Diamond() < price) {
        GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    } else {
        return false;
    }
    return true;
}

void BuyCostumePoint(const Shop& price, bool isEventSale) {
    using enum ShopPopupState::SHOP_BUY_TYPE;
    ShopPopupState::OpenPopup(&price, isEventSale ? COSTUME_POINT_PACKAGE : COSTUME_POINT);
}

// --- The heroes

bool PlayerHasKindOf(const QFUnitInstance& hero) {
    return UnitManager::IsExistByRSC(hero.rsc_id, UserStat::MyStat().Userid);
}

CostumePager::Hero BestOwnedHero(int32_t rscId) {
    const auto twins = UnitList::Of(UnitManager::GetUnitListByRSC(rscId));
    UnitScrollList::SortUnitList(*twins, UnitScrollList::UNIT_SORT_TYPE::RATING_TYPE);
    return twins->things.empty() ? nullptr : twins->things.front();
}

// The player's best of that kind, or else one with the id 0 that only stands for the kind.
CostumePager::Hero HeroToDress(int32_t rscId) {
    if (auto owned = BestOwnedHero(rscId)) return owned;
    const auto placeholder = std::make_shared<QFUnitInstance>();
    placeholder->SetRSC_ID(rscId);
    return placeholder;
}

// The player's come first, then the myths, the rarer and the more grown.
auto RankAmongDressed(const CostumePager::Hero& hero) {
    // Tuples compare from the left and false sorts before true, hence the negated questions. The
    // minus signs put higher numbers first: level 40 becomes -40 and comes before -30. The rsc_id
    // settles ties, since the sort itself promises no order among equals.
    const Unit& row = hero->Row();
    return std::tuple(!PlayerHasKindOf(*hero), hero->Purpose() != Unit::PurposeType::HERO_GOD, -row.purpose,
                      -hero->quality_now, -hero->lv, -hero->powerup_lv, row.attribute, row.class_index, -hero->rsc_id);
}

}  // namespace

// --- Its life

void CostumeTapPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    pager_.Bind(Get("01HeroCostume"), [this] { update(); });
    BindClick(m_buyCostumePointBtn, &CostumeTapPanel::OnBuyCostumePoint);
    BindClick(m_buyCostumeCashBtn, &CostumeTapPanel::OnBuyCash);
    BindClick(m_wearCostumeBtn, [this] { pager_.Wear(); });
}

void CostumeTapPanel::open() {
    AbstractTabPanel::open();
    if (HeroPubUIPopupState* hall = Hall()) {
        using enum HeroPubUIPopupState::MENU_BG_TYPE;
        hall->UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::COSTUME_PANEL, 0);
        for (const auto background : {EQUIP, EQUIP_SELL, SKILL_INFO}) hall->ActiveBG(background, false);
    }
    update();
    // Only update() has filled the list and perhaps selected a hero, so the scrolling has to come
    // after it.
    if (UnitScrollList* list = UnitList(); list && pager_.GetHero()) {
        list->scrollList().SetScrollPosition2(0);
        list->SetPosition(pager_.GetHero().get());
    }
}

void CostumeTapPanel::update() {
    UnitScrollList* list = UnitList();
    // NoteAsSeen() relies on this return: it uses Hall() unchecked, and a list exists only where
    // there is a hall.
    if (!list) return;
    SetCostumeUnitList(*list);
    NoteAsSeen();
    ShowOffer();
    GameUI::SetCostumePointUI(UserStat::MyStat());
    pager_.Show();
}

void CostumeTapPanel::GameLoop() {
    const bool isEvent = Game::costumeManager().IsEventCostume();
    // exchange() stores the new answer and returns the old one, so update() runs once for each
    // change. As m_isEvent starts out false, a sale that is already running causes one update at
    // the first tick.
    if (std::exchange(m_isEvent, isEvent) != isEvent) update();
    ShowOffer();
}

void CostumeTapPanel::hide() {
    LeaveList();
    AbstractTabPanel::hide();
    if (HeroPubUIPopupState* hall = Hall()) {
        using enum HeroPubUIPopupState::MENU_BG_TYPE;
        // Of the three backgrounds that open() turned off, only SKILL_INFO comes back.
        for (const auto background : {EQUIP, EQUIP_SELL, SKILL_INFO})
            hall->ActiveBG(background, background == SKILL_INFO);
    }
    pager_.Clear();
}

void CostumeTapPanel::destroy() {
    LeaveList();
    pager_.Clear();
    AbstractTabPanel::destroy();
}

HeroPubUIPopupState* CostumeTapPanel::Hall() const {
    return dynamic_cast<HeroPubUIPopupState*>(parentPopup);
}

UnitScrollList* CostumeTapPanel::UnitList() const {
    return Hall() ? Hall()->UnitList() : nullptr;
}

// --- The heroes

void CostumeTapPanel::SetCostumeUnitList(UnitScrollList& list) {
    std::vector<CostumePager::Hero> heroes;
    for (const int32_t rscId : Game::costumeManager().GetHaveCostumeUnitRscIdList())
        heroes.push_back(HeroToDress(rscId));
    std::ranges::sort(heroes, {}, RankAmongDressed);
    // Only when nothing is selected, so a refresh keeps the player's choice, and so does opening
    // after SetUnitAndCostumeRscId(). It must stay above the call that moves heroes away.
    if (!pager_.GetHero() && !heroes.empty()) pager_.SetHero(heroes.front(), CostumePager::Page::Last);

    list.Clear(/*refresh=*/true);
    list.EnabledAddSlot = false;
    // The gh:: is needed because the member function UnitList() hides the type of that name inside
    // this class.
    list.SetUnitList(gh::UnitList::Of(std::move(heroes)));
    list.SetIconInfoTapDelegate({this, &CostumeTapPanel::SetCostumeUnit});
    list.ResetIconInfoFilterDelegate({this, &CostumeTapPanel::FilterCostumeUnitList});
}

void CostumeTapPanel::LeaveList() {
    UnitScrollList* list = UnitList();
    if (!list) return;
    list->RemoveIconInfoFilterDelegate({this, &CostumeTapPanel::FilterCostumeUnitList});
    list->StopDelegateRoutine();
}

void CostumeTapPanel::FilterCostumeUnitList(UnitIconInfo& entry) {
    if (!entry.m_unit) return;
    const QFUnitInstance& hero = *entry.m_unit;
    entry.bSelect = IsSelected(hero);
    entry.bBlind = !PlayerHasKindOf(hero);
    entry.bTarget = entry.bMaterial = entry.bLock = entry.bRepresent = entry.bNew = false;
    entry.MarkUsing(false, false, false);
    // For a kind that the player lacks, the entry holds a placeholder, whose level, power-up and
    // quality say nothing.
    entry.bLv = entry.bPowerup = entry.bQuality = !entry.bBlind;
    entry.bEvent = Game::costumeManager().IsEventCostumeByUnitRscId(hero.rsc_id);
    entry.bCostumeNew = !entry.bEvent && Game::costumeManager().IsNewCostumeMarkByUnitRscId(hero.rsc_id);
}

bool CostumeTapPanel::IsSelected(const QFUnitInstance& hero) const {
    const CostumePager::Hero& selected = pager_.GetHero();
    // A real hero is matched by id, as the player may own several of one kind. Placeholders share
    // the id 0 and are made anew at each update, so neither id nor address could tell them apart,
    // and the kind decides.
    return selected && (hero.id > 0 ? hero.id == selected->id : hero.rsc_id == selected->rsc_id);
}

void CostumeTapPanel::SetCostumeUnit(UnitIconInfo& entry) {
    // A second tap on the selected hero does nothing, so the costume page stays where it is.
    if (!entry.m_unit || IsSelected(*entry.m_unit)) return;
    pager_.SetHero(entry.m_unit, CostumePager::Page::Last);
    update();
}

void CostumeTapPanel::SetUnitAndCostumeRscId(const QFUnitInstance* hero, int32_t costumeRscId) {
    auto best = hero ? BestOwnedHero(hero->rsc_id) : nullptr;
    if (!best) return;
    // The hero goes in first, because the page to turn to is looked up among that hero's costumes.
    pager_.SetHero(std::move(best), CostumePager::Page::Last);
    pager_.TurnTo(costumeRscId);
}

// --- The costume

void CostumeTapPanel::NoteAsSeen() {
    const QFCostumeInstance* costume = pager_.Costume();
    if (costume && UserDataManager::CurrentUserData()->AddCheckCostumeRscId(costume->rsc_id))
        Hall()->SetCostumeNewMark();
}

void CostumeTapPanel::ShowOffer() {
    const QFCostumeInstance* costume = pager_.Costume();
    pager_.ShowOffer(costume ? costume->CostumeConditionSummaryByUnitRscId(pager_.GetHero()->rsc_id) : "");
    const CostumeButton button = ChooseButton();
    button.ShowAmong(*this, {m_wearCostumeBtn, m_disableCostumeBtn});
    ShowPrices(costume && button.path.empty());
}

// The order decides: a reason against the sale wins over everything else, and an empty result
// leaves the place to the price buttons. A costume bought for a hero whom the player lacks falls
// through to the last line, since it is PURCHASED, not worn, and the hero's id is 0.
CostumeButton CostumeTapPanel::ChooseButton() const {
    if (!pager_.Costume()) return {};
    if (!pager_.NotForSaleLabel().empty())
        return {m_disableCostumeBtn, pager_.NotForSaleLabel(), /*takesTouches=*/true, pager_.WhyNotForSale()};
    if (pager_.PurchaseState() != CostumeState::PURCHASED) return {};
    if (pager_.IsWorn()) return {m_disableCostumeBtn, "Common_WearCostume", /*takesTouches=*/false};
    if (pager_.GetHero()->id > 0) return {m_wearCostumeBtn, "Common_PutOnCostume"};
    return {m_disableCostumeBtn, "CostumeTapPanel_PurchasedCostume", /*takesTouches=*/false};
}

void CostumeTapPanel::ShowPrices(bool isOnSale) {
    // For COSTUME_POINT_AND_EVENT_PACKAGE both are true and the buttons share the row. For
    // ONLY_EVENT_PACKAGE only forCash is, so that button takes the centre at the larger size and
    // shows the package's price.
    const bool forPoints = isOnSale && IsSoldForPoints(pager_.PurchaseState());
    const bool forCash = isOnSale && IsSoldForCash(pager_.PurchaseState());
    const auto place = [&](std::string_view path, bool isShown, Vector3 besideTheOther) -> GameObject& {
        Button& button = Get<Button>(path);
        button.Object().SetActive(isShown);
        button.Object().localPosition = forPoints && forCash ? besideTheOther : m_centerBtnPos;
        button.SetSize(forPoints && forCash ? m_twoBtnSize : m_oneBtnSize);
        if (isShown) CloseFor(path, pager_.WhyNotForSale());
        return button.Object();
    };
    const ObjectPart points(place(m_buyCostumePointBtn, forPoints, m_leftXBtnPos));
    const ObjectPart cash(place(m_buyCostumeCashBtn, forCash, m_rightXBtnPos));

    const QFCostumeInstance* costume = pager_.Costume();
    // Both flags imply a costume, because ShowOffer() passes true only when there is one.
    if (forPoints)
        points.Get<CurrencyText>("CurrencyText")
            .SetCost(CurrencyOf(*costume), costume->CostumePointAmount(), kPriceFontSize);
    if (forCash)
        cash.SetText("Text",
                     IsSoldInPackage(pager_.PurchaseState()) ? costume->PackageCashAmount() : costume->CashAmount());
}

// --- Buying

bool CostumeTapPanel::TellIfOwned() const {
    if (pager_.PurchaseState() != CostumeState::PURCHASED) return false;
    GameUI::ToastPopupMessegeWithTextID("CostumeTapPanel_AlreadyCostume");
    return true;
}

void CostumeTapPanel::OnBuyCostumePoint() {
    const QFCostumeInstance* costume = pager_.Costume();
    // The checks run from the left and stop at the first that holds, so the player sees at most
    // one message, and costume is tested before it is read.
    if (!costume || TellIfOwned() || TellIfTooDear(*costume)) return;
    const Shop* price = FindOffer(costume->PointCurrencyId());
    if (!price) return;

    // Takes the offer and the flag by value, not the costume or the panel, because the
    // confirmation runs it later, when the pager may show something else. A PointGoodsId() of 1 or
    // more makes it an event sale; 0 leads to the plain COSTUME_POINT purchase.
    const auto buy = [price, isEventSale = costume->PointGoodsId() >= 1] { BuyCostumePoint(*price, isEventSale); };
    if (PlayerHasKindOf(*pager_.GetHero())) return buy();
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_NotHaveUnitBuyCostumeTitle", "Common_NotHaveUnitBuyCostume",
                                                "Common_Cancel", "Common_NotHaveUnitBuyCostumeBtn", buy);
}

// Money buys a costume only in its package.
void CostumeTapPanel::OnBuyCash() {
    const QFCostumeInstance* costume = pager_.Costume();
    if (!costume || TellIfOwned() || !IsSoldInPackage(pager_.PurchaseState())) return;
    Game::Popup<PackageCostumePopupState>().SetDefaultCostume(costume->PackageCurrencyId());
    PackageInfoPopupState::OpenPopup(costume->PackageId());
}

}  // namespace gh
