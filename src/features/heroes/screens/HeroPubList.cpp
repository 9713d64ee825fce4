#include <algorithm>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/InventoryInfo.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/social/QFSocial.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {

std::shared_ptr<UnitList> InventoryOf(int64_t userId) {
    const auto list = UnitList::Of();
    if (const auto* heroes = UnitManager::GetUnitDic(userId)) list->things = heroes->Values();
    std::erase_if(list->things, [](const auto& hero) { return !hero->canInven(false); });
    return list;
}

int32_t SavedOrder() {
    const Ref<UserData> account = UserDataManager::CurrentUserData();
    return account ? account->unitSortType() : 0;
}

bool IsNew(const UnitManager::Hero& hero) {
    return std::ranges::count(UnitDB::Instance().newUnitSet, hero) > 0;
}

}  // namespace

UnitScrollList* HeroPubUIPopupState::UnitList() const {
    return m_unitScrollList;
}

void HeroPubUIPopupState::BuildList() {
    m_unitScrollList = Left().Get<UnitScrollList>("04UnitList");
    Left().BindTap("01Slot_Number/Frame", [this] { OnAddSlotButton(); });
    Left().Get<SortDropDown>("02Sort").SetUp(
        SavedOrder(), [this](int sortType) { OnSortButton(sortType); }, [this] { return !IsBusy(); });
    isNeedReturnScrollPosition = false;
    SetUnitListReflesh();
}

void HeroPubUIPopupState::EndList() {
    if (UnitScrollList* list = std::exchange(m_unitScrollList, nullptr)) {
        list->scrollList().SetScrollPosition2(0);
        list->SetIconInfoTapDelegate(nullptr);
        list->SetIconInfoFilterDelegate(nullptr);
        list->End();
    }
    m_unit = nullptr;
    target_units.clear();
}

// --- Who is listed

void HeroPubUIPopupState::UpdateList() {
    if (!m_unitScrollList) return;
    m_unitScrollList->Clear(false);
    m_unitScrollList->SetIconInfoFilterDelegate({this, &HeroPubUIPopupState::BaseFilter});
    m_unitScrollList->EnabledAddSlot = QFSocial::isHome;
    Left().SetActive("01Slot_Number/Frame", QFSocial::isHome);
    const auto heroes = QFSocial::isHome ? OwnHeroes() : VisitedHeroes();
    m_unitScrollList->SetUnitList(heroes);
    Left().SetActive("Nobody", heroes->things.empty());
    const bool hasTarget = GrowthTab() && GrowthTab()->TargetUnit();
    Left().SetTextById("Nobody/Text",
                       hasTarget ? "HeroPubUIPopupState_NobodyElseSuitable" : "HeroPubUIPopupState_NobodySuitable");
    ResetDefaultTapDelegate();
}

std::shared_ptr<UnitList> HeroPubUIPopupState::OwnHeroes() {
    const UserStat& player = UserStat::MyStat();
    Left().SetTextById("01Slot_Number/Text", "Common_HoldingHeroCount2", UnitManager::UnitCount(player.Userid),
                       player.PaidSlotCount);
    const auto heroes = InventoryOf(player.Userid);
    heroes->SetCapacity(player.PaidSlotCount);

    if (GrowthTab()) {
        SetUnitSort(*heroes);
        FilterForGrowth(*heroes);
        ScrollForGrowth();
        SetHeroFilterUI();
        return heroes;
    }
    if (selectedTabIndex == TAB_PANEL_TYPE::TEAM_PANEL)
        std::erase_if(heroes->things, [](const Hero& hero) { return !hero->canRepresentUnit(false); });
    UnitScrollList::SortUnitListFirstTarget(*heroes, target_units);
    return heroes;
}

std::shared_ptr<UnitList> HeroPubUIPopupState::VisitedHeroes() const {
    Left().SetTextById("01Slot_Number/Text", "Common_HoldingHeroCount1",
                       UnitManager::UnitCount(QFSocial::visit_user_id));
    const auto heroes = InventoryOf(QFSocial::visit_user_id);
    UnitScrollList::SortUnitList(*heroes);
    return heroes;
}

// --- When it is made anew

void HeroPubUIPopupState::SetUnitListReflesh() {
    bNeedRefleshUnitList = true;
    if (m_unitScrollList && m_unitScrollList->PrevScrollPosition > 0) isNeedReturnScrollPosition = true;
}

void HeroPubUIPopupState::SetUnitRefleshImmediately() {
    SetUnitListReflesh();
    UpdateListState();
    ReturnToScrollPosition();
    KeepTabInCharge();
}

// A new list comes with the hall's own marks and taps, which can neither place heroes in the village nor choose one who
// is to grow.
void HeroPubUIPopupState::KeepTabInCharge() const {
    using enum TAB_PANEL_TYPE;
    if (selectedTabIndex == TEAM_PANEL || selectedTabIndex == POWERUP_PANEL) UpdateOpenTab();
}

void HeroPubUIPopupState::UpdateListState() {
    if (!m_unitScrollList || !std::exchange(bNeedRefleshUnitList, false)) return;
    UpdateList();
    if (!GrowthTab()) UpdateSortButton();
}

void HeroPubUIPopupState::ReturnToScrollPosition() {
    if (!isNeedReturnScrollPosition || !m_unitScrollList || m_unitScrollList->PrevScrollPosition <= 0) return;
    isNeedReturnScrollPosition = false;
    m_unitScrollList->scrollList().SetScrollPosition2(std::exchange(m_unitScrollList->PrevScrollPosition, -1));
}

// --- Marks

void HeroPubUIPopupState::BaseFilter(UnitIconInfo& entry) const {
    const QFUnitInstance* hero = entry.m_unit.get();
    if (!hero) return;
    const bool isOwn = QFSocial::isHome;
    const bool isInParty = isOwn && hero->IsPartyMember(), explores = isOwn && hero->IsExplore();
    const bool defends = isOwn && (hero->IsInArenaDefenceParty() || hero->IsInGuildBattleDefenceParty() ||
                                   hero->IsInGuildBattleSetParty());
    entry.bBlind = entry.bTarget = entry.bMaterial = false;
    entry.bSelect = entry.m_unit == m_unit;
    entry.MarkUsing(isInParty, explores, defends);
    entry.bNew = !isInParty && !explores && IsNew(entry.m_unit);
    entry.bRepresent = isOwn ? UnitManager::IsRepresentUnit(hero->id) : hero->id == QFSocial::instance_RepresentUnitID;
    entry.bLock = hero->isLock && !isInParty;
    entry.SetEquip(false);
}

void HeroPubUIPopupState::DefaultFilter_HeroPanel(UnitIconInfo& entry) const {
    entry.bSelect = entry.m_unit && entry.m_unit == m_unit;
}

void HeroPubUIPopupState::DefaultFilter_PowerupPanel(UnitIconInfo& entry) {
    entry.bSelect = false;
}

// --- The selection

void HeroPubUIPopupState::OnInfoSlot(UnitIconInfo& entry) {
    if (IsEquipAndSaleModeOn()) return GameUI::ToastPopupMessegeWithTextID("GearTabPanel_FinishFirst");
    if (entry.m_unit == m_unit) return QFSound::PlaySE(kClick);
    TakeHero(entry);
    UpdateOpenTab();
}

void HeroPubUIPopupState::TakeHero(UnitIconInfo& entry) {
    if (const Hero previous = std::exchange(m_unit, entry.m_unit)) {
        QFSound::PlaySE(kClick);
        std::erase(UnitDB::Instance().newUnitSet, m_unit);
        m_unitScrollList->UpdateFilterToInstance(previous.get(), {this, &HeroPubUIPopupState::BaseFilter});
        InventoryInfo::Instance().ForgetWorn();
    }
    BaseFilter(entry);
    m_unitScrollList->scrollList().Refresh();
}

void HeroPubUIPopupState::OnForcedUnit(const QFUnitInstance* hero) {
    if (UnitIconInfo* entry = m_unitScrollList ? m_unitScrollList->FindUnitIconInfo(hero) : nullptr) OnInfoSlot(*entry);
}

void HeroPubUIPopupState::TapDefaultIcon() {
    if (!m_unitScrollList) return;
    if (!m_unit) m_unit = m_unitScrollList->GetUnitAt(0);
    m_unitScrollList->TapIcon(m_unit.get());
}

void HeroPubUIPopupState::ResetDefaultTapDelegate() {
    if (m_unitScrollList) m_unitScrollList->SetIconInfoTapDelegate({this, &HeroPubUIPopupState::OnInfoSlot});
}

void HeroPubUIPopupState::ResetDefaultTabAndFilterDelegate() {
    if (!m_unitScrollList) return;
    ResetDefaultTapDelegate();
    m_unitScrollList->SetIconInfoFilterDelegate({this, &HeroPubUIPopupState::BaseFilter});
    if (!HeroTab()) {
        m_unitScrollList->CallIconInfoFilterDelegate(DefaultFilter_PowerupPanel);
        m_unit = nullptr;
    } else if (m_unit) {
        m_unitScrollList->CallIconInfoFilterDelegate({this, &HeroPubUIPopupState::DefaultFilter_HeroPanel});
    } else {
        m_unitScrollList->TapIconAt(0);
    }
}

// --- The controls above it

void HeroPubUIPopupState::UpdateSortButton() const {
    Left().Get<SortDropDown>("02Sort").Fold(SavedOrder());
}

void HeroPubUIPopupState::OnSortButton(int32_t sortType) const {
    UserDataManager::CurrentUserData()->unitSortType.Set(sortType);
    m_unitScrollList->SortUnit();
}

void HeroPubUIPopupState::OnAddSlotButton() {
    if (!QFSocial::isHome || IsBusy()) return;
    m_unitScrollList->PrevScrollPosition = m_unitScrollList->scrollList().ScrollPosition2();
    SlotExpandPopupState::OpenPopup(SlotExpandType::UnitSlot, [this] {
        if (!IsOpen()) return;
        SetUnitRefleshImmediately();
        UpdateOpenTab();
    });
}

}  // namespace gh
