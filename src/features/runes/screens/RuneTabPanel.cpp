#include "features/runes/screens/RuneTabPanel.h"

#include "app/AtLogout.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RuneFilterPopupState.h"
#include "features/runes/screens/RuneMiniPopup.h"
#include "features/runes/screens/RuneSpaceOpenPopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace runetab {

const AtLogout registered(RuneTabPanel::tFilterList, RuneTabPanel::tFilterType);

constexpr GearTabPanel::Choice kChoices[] = {
    {"08Rune_Sell/07BT_Sell", "/RuneFilter_Popup", &GeneralProtocol::equipment_sell_limit, "Common_SeletedItemBySell",
     "EquipManageTabPanel_EquipmentSellItemMaxCount", "/Button_Sell", "RuneTabPanel_SellItemListEmpty"}};

constexpr GearTabPanel::Kind kKind{ItemScrollList::ITEM_SCROLL_TYPE::Rune, SlotExpandType::RuneSlot, "01RuneStone",
                                   "03RuneFilter", kChoices};

using enum QFRuneSpace::RUNE_SPACE_INFO;
using enum QFRuneSpace::RUNE_SPACE_OPEN_STATE;

std::string PathOf(QFRuneSpace::RUNE_SPACE_INFO info) {
    return info == DEFAULT ? "01RuneStone/1" : "01RuneStone/2";
}

}  // namespace runetab
}  // namespace

RuneTabPanel::RuneTabPanel() : GearTabPanel(runetab::kKind) {}

// --- Its life

void RuneTabPanel::init(AbstractTabPanel& owner) {
    GearTabPanel::init(owner);
    for (const Space info : {runetab::DEFAULT, runetab::UNIT_OPEN})
        BindClick(runetab::PathOf(info), [this, info] { OnRuneSpaceButton(info); });
    BindClick("08Rune_Sell/07BT_Sell/Button_Sell", &RuneTabPanel::OnSellButton);
    GetRunePopup()->HidePopup();
    HelpPopupState::SetHelpBtn(&Object(), "00Title/HelpButton", HelpPopupState::MenuIndex::Rune_Info, "00Title/01Text");
}

// What is for sale is sorted out by its curse.
void RuneTabPanel::open() {
    DeselectItemList();
    ClearFilterMode();
    tFilterType = state == RuneTabState::Sell ? RuneFilter::FilterType::Curse : RuneFilter::FilterType::Blessing;
    GearTabPanel::open();
    TutorialManager::ContinueQuest(TutorialType::Rune, TutorialType::Rune);
}

void RuneTabPanel::hide() {
    GetRunePopup()->HidePopup();
    GearTabPanel::hide();
}

RuneMiniPopup* RuneTabPanel::GetRunePopup() const {
    return &Get<RuneMiniPopup>("04Popup");
}

// --- The list

const GearTabPanel::Choice* RuneTabPanel::CurrentChoice() const {
    return state == RuneTabState::Sell ? &runetab::kChoices[0] : nullptr;
}

// Those that the filter hides count too.
GearTabPanel::Listing RuneTabPanel::ListGear() const {
    Listing listing;
    const auto* runes = RuneManager::GetRuneDic(UserStat::MyStat().Userid);
    if (!runes) return listing;
    const bool isFiltered = IsFilterMode();
    for (const auto& rune : runes->Values()) {
        if (rune->IsMounted() || (CurrentChoice() && rune->isLock)) continue;
        ++listing.count;
        if (!isFiltered || RuneFilter::CountMatches(tFilterList, tFilterType, *rune) > 0) listing.items.push_back(rune);
    }
    return listing;
}

void RuneTabPanel::Sort(ItemList& items) const {
    if (!IsFilterMode()) return GearTabPanel::Sort(items);
    ItemScrollList::SortItemListRune(items, ItemScrollList::ITEM_SORT_TYPE::FILTER_TYPE);
}

void RuneTabPanel::Mark(ItemIconInfo& entry) const {
    const auto* rune = dynamic_cast<const QFRuneInstance*>(entry.m_item.get());
    entry.bLock = rune && rune->isLock;
}

// --- The filter

bool RuneTabPanel::IsFilterMode() const {
    return bFilterMode && SelectedUnit() && !tFilterList.empty();
}

std::string RuneTabPanel::FilterCaption() const {
    if (tFilterList.empty()) return "";
    return LocalizedText::Get(tFilterType == RuneFilter::FilterType::Curse ? "RuneTabPanel_Filter_Curse"
                                                                           : "RuneTabPanel_Filter_Blessing");
}

void RuneTabPanel::ClearFilterMode() {
    tFilterList.clear();
    GearTabPanel::ClearFilterMode();
}

void RuneTabPanel::OpenFilter() {
    RuneFilterPopupState::OpenPopup(tFilterType);
}

int32_t RuneTabPanel::GetFirstFilterOption(const QFRuneInstance& rune) {
    constexpr auto kCount = static_cast<int32_t>(RuneFilterEnum::MAX);
    for (int32_t kind = 1; kind < kCount; ++kind) {
        for (const auto category : {RuneOption::CATEGORY::ATK, RuneOption::CATEGORY::DEF, RuneOption::CATEGORY::DEBUFF})
            if (rune.GetHaveOptionDetail(static_cast<int32_t>(category), kind)) return kind;
    }
    return static_cast<int32_t>(RuneFilterEnum::REMOVE);
}

// --- What is selected

void RuneTabPanel::ShowSelection() {
    ShowConditions(SelectedUnit()->RuneSpaces().GetRuneSpaceByInfo(runetab::UNIT_OPEN));
    ShowRuneSpace(runetab::DEFAULT);
    ShowRuneSpace(runetab::UNIT_OPEN);
    const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(selectedItem);
    if (!rune) return GetRunePopup()->HidePopup();
    GetRunePopup()->ShowPopup(*this, rune, [tab = Ref(this)] {
        if (!tab) return;
        tab->DeselectItemList();
        tab->update();
    });
}

void RuneTabPanel::ShowRuneSpace(Space info) const {
    const ObjectPart slot(Get(runetab::PathOf(info)));
    const QFRuneSpace* space = SelectedUnit()->RuneSpaces().GetRuneSpaceByInfo(info);
    const bool isOpen = space && space->RuneSpaceOpenState() == runetab::OPEN;
    const auto rune = isOpen && space->RuneId != 0 ? RuneManager::GetRune(space->RuneId, kAnyOwner) : nullptr;
    slot.SetActive("Locked", !isOpen);
    slot.SetActive("RuneImage", isOpen && !rune);
    auto& icon = slot.Get<ItemIcon>("RuneIcon");
    icon.Clear();
    if (!rune) return;
    icon.SetItem(rune);
    icon.MarkLock(rune->isLock);
    icon.MarkSelect(rune == selectedItem);
}

// A space that can be opened tells how far that has come; a hero who never has one shows a lock.
void RuneTabPanel::ShowConditions(const QFRuneSpace* space) const {
    const ObjectPart cover(Get("01RuneStone/2/Locked"));
    cover.SetActive("Icon_Lock", !space);
    cover.SetActive("Conditions", space != nullptr);
    if (space)
        cover.SetText("Conditions/01Text_Num",
                      Format("({0}/{1})", space->CompletedUnitListCount(), space->UnitListCount()));
}

void RuneTabPanel::OnRuneSpaceButton(Space info) {
    if (CurrentChoice() || !SelectedUnit()) return;
    const QFRuneSpace* space = SelectedUnit()->RuneSpaces().GetRuneSpaceByInfo(info);
    if (!space) return GameUI::ToastPopupMessegeWithTextID("RuneTabPanel_CantUseRuneSpace");
    if (space->RuneSpaceOpenState() != runetab::OPEN) {
        if (info == runetab::UNIT_OPEN) return RuneSpaceOpenPopupState::OnOpen(SelectedUnit()->id);
        return GameUI::ToastPopupMessegeWithTextID("RuneTabPanel_IsLockRuneSpace");
    }
    if (const auto rune = RuneManager::GetRune(space->RuneId, kAnyOwner)) {
        DeselectItemList();
        selectedItem = rune;
    }
    update();
}

// --- The sale

void RuneTabPanel::OnModeCancelButton() {
    state = RuneTabState::Normal;
    ClearFilterMode();
    DeselectItemList();
    Manage().UpdateSubTab(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::RUNE_PANEL);  // Opens this tab again.
}

void RuneTabPanel::OnSellButton() {
    EquipmentTreatPopupState::OpenPopupWithMultipleSell(chosenItems);
}

// --- Putting on

void RuneTabPanel::UpdateItemDB_MountItem(bool mounted, QFElementSO* item) {
    update();
    if (!mounted || !dynamic_cast<QFRuneInstance*>(item)) return;
    for (const Space info : {runetab::DEFAULT, runetab::UNIT_OPEN}) {
        auto& icon = Get<ItemIcon>(runetab::PathOf(info) + "/RuneIcon");
        if (icon.GetItem().get() != item) continue;
        PlayWearEffect(icon.Object());
        QFSound::PlaySE("request04");
    }
}

}  // namespace gh
