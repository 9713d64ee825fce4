/*
 * Shows the costumes of one owned hero, with a single button that wears the costume or leads to
 * the hall's costume tab to buy it. OnOpen() looks the hero up and hands it over as given, Start()
 * passes it to the pager, and SetUI() draws whatever costume the pager is at. The offer and the
 * button are chosen anew at each tick, while the ids of the costumes shown are gathered until
 * End() reports them together.
 */
#include "features/costumes/screens/HeroCostumePopupState.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/costumes/screens/CostumeTapPanel.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<HeroCostumePopupState> registered("Popup_HeroCostumeInfo");

constexpr std::string_view m_normalBtn = "01Button/Btn_Select", m_disableBtn = "01Button/Btn_Cancle";

}  // namespace

void HeroCostumePopupState::OnOpen(int64_t unitId) {
    auto hero = UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
    if (!hero || !hero->costume) return;
    Game::Push<HeroCostumePopupState>(std::move(hero));
}

void HeroCostumePopupState::Start() {
    BindClick(m_normalBtn, &HeroCostumePopupState::OnNormal);
    pager_.Bind(*RootObj(), [this] { SetUI(); });
    pager_.SetHero(given, CostumePager::Page::First);
    SetUI();
}

void HeroCostumePopupState::End() {
    pager_.Clear();
    // exchange() hands the gathered ids over and leaves an empty dictionary behind, so they are
    // reported once.
    UserDataManager::CurrentUserData()->AddCheckCostumeRscIdByDic(std::exchange(m_checkCostumeRscIds, {}));
}

void HeroCostumePopupState::SetUI() {
    const QFCostumeInstance* costume = pager_.Costume();
    // Paging back to a costume brings the same id again, and it is added only the first time.
    if (costume && !m_checkCostumeRscIds.ContainsKey(costume->rsc_id))
        m_checkCostumeRscIds.Add(costume->rsc_id, costume->rsc_id);
    ShowOffer();
    pager_.Show();
}

void HeroCostumePopupState::ShowOffer() {
    const QFCostumeInstance* costume = pager_.Costume();
    pager_.ShowOffer(costume ? costume->CostumeConditionSummaryByUnitId(given->id) : "");
    ChooseButton().ShowAmong(*this, {m_normalBtn, m_disableBtn});
}

CostumeButton HeroCostumePopupState::ChooseButton() const {
    if (!pager_.Costume()) return {};
    constexpr bool kTakesTouches = true;
    if (!pager_.NotForSaleLabel().empty())
        return {m_disableBtn, pager_.NotForSaleLabel(), kTakesTouches, pager_.WhyNotForSale()};
    // This comes before the PURCHASED test, as a costume that is worn would otherwise be offered
    // for wearing again.
    if (pager_.IsWorn()) return {m_disableBtn, "Common_WearCostume", /*takesTouches=*/false};
    if (pager_.PurchaseState() == QFCostumeInstance::COSTUME_STATE::PURCHASED)
        return {m_normalBtn, "Common_PutOnCostume"};
    if (pager_.IsLocked())
        return {m_disableBtn, "CostumeTapPanel_NotConditionCostume", kTakesTouches, pager_.WhyNotForSale()};
    return {m_normalBtn, "HeroCostumePopupState_BuyCostume"};
}

void HeroCostumePopupState::OnNormal() {
    // The same button wears and buys, so the press reads the state again to tell which is meant.
    if (pager_.PurchaseState() == QFCostumeInstance::COSTUME_STATE::PURCHASED) return pager_.Wear();
    if (pager_.NotForSaleLabel().empty() && !pager_.IsLocked()) GoToCostumeTab();
}

void HeroCostumePopupState::GoToCostumeTab() {
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    if (!hall.IsOpen()) return;
    constexpr auto kTab = HeroPubUIPopupState::TAB_PANEL_TYPE::COSTUME_PANEL;
    if (auto* tab = dynamic_cast<CostumeTapPanel*>(hall.GetTabPanelByIndex(kTab)))
        tab->SetUnitAndCostumeRscId(given.get(), pager_.Costume()->rsc_id);
    hall.UpdateTab(kTab);
    Close();
}

}  // namespace gh
