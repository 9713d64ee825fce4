#include "features/equipment/screens/EquipmentTabPanel.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentExtractionPopupState.h"
#include "features/equipment/screens/EquipmentFilterPopupState.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/ItemFilters.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using OptionType = EquipmentOption::OPTION_FUNCTION_TYPE;

const AtLogout registered(EquipmentTabPanel::extractionAni, EquipmentTabPanel::tFilterList,
                          EquipmentTabPanel::isShowEnableAwakenSkill);

constexpr GearTabPanel::Choice kChoices[] = {
    {"10Right_SellEquipment/07BT_Sell", "/EquipFilter_Popup", &GeneralProtocol::equipment_sell_limit,
     "Common_SeletedItemBySell", "EquipManageTabPanel_EquipmentSellItemMaxCount", "/Button_Sell",
     "EquipTabPanel_SellItemListEmpty"},
    {"11Right_ExtractionEquipment/07BT_Extraction", "/EquipFilter_Popup", &GeneralProtocol::equipment_extract_limit,
     "Common_SeletedItemByExtraction", "EquipManageTabPanel_EquipmentExtrationItemMaxCount", "/Button_Separate",
     "EquipTabPanel_ExtractionItemListEmpty"},
};

constexpr GearTabPanel::Kind kKind{ItemScrollList::ITEM_SCROLL_TYPE::Equipment, SlotExpandType::EquipmentSlot,
                                   "01Equipment", "03EquipFilter", kChoices};

// What all pieces of a kind have counts for nothing: a weapon's attack, an armour's defence.
int32_t BaseOptions(ItemFilterEnum filter, const QFEquipmentInstance& piece) {
    const Equipment* row = piece.RSC();
    if (!row) return 0;
    return (filter == ItemFilterEnum::ATK && row->Type() == Equipment::EQUIPMENT_TYPE::WEAPON) ||
           (filter == ItemFilterEnum::DEF && row->Type() == Equipment::EQUIPMENT_TYPE::ARMOR);
}

int32_t HaveFilterOptionInEquipment(ItemFilterEnum filter, const QFEquipmentInstance& piece,
                                    Unit::AttributeType attribute) {
    if (filter > ItemFilterEnum::HEALLING_OVER_TURN) return 0;
    const auto counts = [filter](OptionType type) {
        return ItemFilters::Accepts(filter, type) ||
               (filter == ItemFilterEnum::ATK && ItemFilters::IsElementalAttack(type));
    };
    const auto element = static_cast<EquipmentOption::OPTION_ATTRIBUTE>(attribute);
    const auto matches = [&](const EquipmentOption& option) { return counts(option.type); };
    const auto matchesForHero = [&](const EquipmentOption& option) {
        return option.attribute == element && counts(option.type);
    };
    return static_cast<int32_t>(std::ranges::count_if(piece.option, matches) +
                                std::ranges::count_if(piece.transcend_option, matches) +
                                std::ranges::count_if(piece.extra_option, matchesForHero)) -
           BaseOptions(filter, piece);
}

bool HoldsLegend(const QFElementSO& item) {
    if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(&item)) return jewel->IsLegend();
    const auto* piece = dynamic_cast<const QFEquipmentInstance*>(&item);
    return piece && piece->JewelLegendCount() > 0;
}

}  // namespace

EquipmentTabPanel::EquipmentTabPanel() : WornGearTabPanel(kKind) {}

void EquipmentTabPanel::init(AbstractTabPanel& owner) {
    WornGearTabPanel::init(owner);
    BindClick("10Right_SellEquipment/07BT_Sell/Button_Sell", &EquipmentTabPanel::OnSellButton);
    BindClick("11Right_ExtractionEquipment/07BT_Extraction/Button_Separate", &EquipmentTabPanel::OnExtractionButton);
    HelpPopupState::SetHelpBtn(&Object(), "00Title/HelpButton", HelpPopupState::MenuIndex::Equip_Info,
                               "00Title/01Text");
}

// --- The list

const GearTabPanel::Choice* EquipmentTabPanel::CurrentChoice() const {
    using enum EquipmentTabState;
    return state == Sell ? &kChoices[0] : state == Extraction ? &kChoices[1] : nullptr;
}

// While a filter is on, the pieces of other heroes are listed too, and in a mode the hidden ones count.
GearTabPanel::Listing EquipmentTabPanel::ListGear() const {
    Listing listing;
    const auto* pieces = EquipmentManager::GetEquipmentDic(UserStat::MyStat().Userid);
    if (!pieces) return listing;
    const bool isFiltered = IsFilterMode(), isChoosing = CurrentChoice();
    for (const auto& piece : pieces->Values()) {
        if (isChoosing && !piece->CanBeGivenUp()) continue;
        if (state == EquipmentTabState::Extraction && !piece->CanBeExtracted()) continue;
        if (!isChoosing && piece->IsMounted() && (!isFiltered || piece->parentUnit.lock() == SelectedUnit())) continue;
        const bool isListed = !isFiltered || Passes(*piece);
        if (isListed) listing.items.push_back(piece);
        if (isListed || isChoosing) ++listing.count;
    }
    return listing;
}

bool EquipmentTabPanel::Passes(const QFEquipmentInstance& piece) const {
    const QFUnitInstance& hero = *SelectedUnit();
    return (tFilterList.empty() || HaveFilterOptionListInEquipment(tFilterList, &piece, hero.RSC()->Attribute()) > 0) &&
           (!isShowEnableAwakenSkill || hero.IsbPossibleEquipment(&piece));
}

void EquipmentTabPanel::Sort(ItemList& items) const {
    if (!IsFilterMode()) return WornGearTabPanel::Sort(items);
    ItemScrollList::SortItemList(items, ItemScrollList::ITEM_SORT_TYPE::FILTER_TYPE, SelectedUnit()->RSC()->Attribute(),
                                 tFilterList);
}

void EquipmentTabPanel::Mark(ItemIconInfo& entry) const {
    const auto* piece = dynamic_cast<const QFEquipmentInstance*>(entry.m_item.get());
    if (!piece) return;
    entry.bPossible = IsShowingSkills() && SelectedUnit() && entry.m_item != selectedItem &&
                      SelectedUnit()->IsbPossibleEquipment(piece);
    entry.bEquipHero = IsFilterMode() && piece->IsMounted() && !piece->parentUnit.expired();
}

bool EquipmentTabPanel::TakesTaps() const {
    return state != EquipmentTabState::UnmountEquipment_Jewel;
}

void EquipmentTabPanel::ShowMiniPopups() {
    const auto tab = Ref(this);
    ItemMiniPopup& wornPopup = *Manage().equipedMiniPopup;
    const Piece& worn = InventoryInfo::Instance().Select_Unit_Equiped_Equipment;
    if (!CurrentChoice() && worn) {
        ShowWornPopup(worn, nullptr, [tab] {
            if (!tab) return;
            if (!tab->IsNormal()) tab->OnModeCancelButton();
            tab->DeselectEquipedItem();
            tab->update();
        });
    } else if (!CurrentChoice() && IsNormal()) {
        wornPopup.HidePopup();
    }
    if (state != EquipmentTabState::UnmountEquipment_Jewel) ShowItemPopup();
}

void EquipmentTabPanel::ShowItemPopup() {
    ItemMiniPopup& popup = *Manage().itemMiniPopup;
    if (!selectedItem || (CurrentChoice() && !IsChosen(selectedItem.get()))) return popup.HidePopup();
    if (IsNormal()) {
        if (Manage().equipedMiniPopup->IsShown())
            HeroManageTabPanel::CloseEquipByFitUnits(*Manage().equipedMiniPopup, /*bControlToggle=*/true);
        InventoryInfo::Instance().Select_Equipment = std::dynamic_pointer_cast<QFEquipmentInstance>(selectedItem);
    }
    popup.ShowPopup(Manage(), selectedItem, nullptr, [tab = Ref(this)] {
        if (!tab) return;
        tab->DeselectItemList();
        if (!tab->CurrentChoice()) {
            InventoryInfo::Instance().Select_Equipment = nullptr;
            tab->SetNormal();
        }
        tab->update();
    });
}

// --- The modes

void EquipmentTabPanel::OnModeCancelButton() {
    const bool wasChoosing = CurrentChoice();
    if (!wasChoosing) {
        if (const Piece target = std::exchange(InventoryInfo::Instance().Target_Equipment_By_Jewel, nullptr))
            selectedItem = target;
        DeactivateSocketAnimation();
    }
    SetNormal();
    if (!wasChoosing) return update();
    ClearFilterMode();
    DeselectItemList();
    Manage().UpdateSubTab(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::EQUIPMENT_PANEL);  // Opens this tab again.
}

void EquipmentTabPanel::OnSellButton() {
    if (std::ranges::any_of(chosenItems, [](const Item& item) { return HoldsLegend(*item); }))
        return GameUI::ToastPopupMessegeWithTextID("EquipmentTabPanel_CannotSellSellListIncludingLegendJewel");
    Hall().callbackAction = [tab = Ref(this)](const std::any&) {
        if (tab) tab->UpdateItemDB();
    };
    EquipmentTreatPopupState::OpenPopupWithMultipleSell(chosenItems);
}

void EquipmentTabPanel::OnExtractionButton() {
    EquipmentExtractionPopupState::Open(chosenItems,
                                        EquipmentExtractionPopupState::EXTRACTION_TYPE::HERO_PUB_EXTRACTION);
}

// --- The filter

bool EquipmentTabPanel::IsFilterMode() const {
    return bFilterMode && SelectedUnit() && SelectedUnit()->RSC() && (!tFilterList.empty() || isShowEnableAwakenSkill);
}

std::string EquipmentTabPanel::FilterCaption() const {
    if (tFilterList.empty()) {
        return isShowEnableAwakenSkill ? LocalizedText::Get("EquipmentTabPanel_ShowMatchedEquipmentForAwakenSkill")
                                       : "";
    }
    std::string caption;
    for (const ItemFilterEnum filter : tFilterList)
        caption.append(caption.empty() ? "" : ",").append(ItemFilters::NameOf(filter));
    return caption;
}

void EquipmentTabPanel::ClearFilterMode() {
    tFilterList.clear();
    WornGearTabPanel::ClearFilterMode();
}

void EquipmentTabPanel::OpenFilter() {
    EquipmentFilterPopupState::OpenPopup(CurrentChoice() ? nullptr : SelectedUnit());
}

int32_t EquipmentTabPanel::HaveFilterOptionListInEquipment(std::span<const ItemFilterEnum> filters,
                                                           const QFEquipmentInstance* piece,
                                                           Unit::AttributeType attribute) {
    if (!piece) return 0;
    const bool isAccessory = RowOf(*piece).Type() == Equipment::EQUIPMENT_TYPE::ACCESSORY;
    const auto most = static_cast<int32_t>(filters.size());
    int32_t sum = 0;
    for (const ItemFilterEnum filter : filters) {
        const int32_t count = std::max(HaveFilterOptionInEquipment(filter, *piece, attribute), 0);
        sum += isAccessory && most == 3 ? count : std::min(count, 1);
    }
    return sum < (isAccessory ? most : std::min(most, 2)) ? 0 : sum;
}

int32_t EquipmentTabPanel::GetFirstFilterOption(const QFEquipmentInstance& piece, Unit::AttributeType attribute) {
    for (int32_t filter = 0; filter < static_cast<int32_t>(ItemFilterEnum::MAX); ++filter) {
        if (HaveFilterOptionInEquipment(static_cast<ItemFilterEnum>(filter), piece, attribute) > 0) return filter;
    }
    return static_cast<int32_t>(ItemFilterEnum::MAX);
}

}  // namespace gh
