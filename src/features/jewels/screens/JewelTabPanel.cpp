#include "features/jewels/screens/JewelTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/AtLogout.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/HeroRows.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/items/ItemFilters.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelFilterPopupState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const AtLogout registered(JewelTabPanel::tFilterList);

constexpr GearTabPanel::Kind kKind{ItemScrollList::ITEM_SCROLL_TYPE::Jewel, SlotExpandType::JewelSlot, "01Equipment",
                                   "03EquipFilter"};

constexpr std::string_view kMountBar = "08BT_JewelSelect";

bool Meets(const QFJewelInstance& jewel, ItemFilterEnum filter) {
    const auto type = jewel.extra_option.type;
    if (filter == ItemFilterEnum::HEALLING_OVER_TURN) return false;
    return ItemFilters::Accepts(filter, type) ||
           (filter == ItemFilterEnum::ATK && ItemFilters::IsElementalAttack(type));
}

// A magic socket takes any jewel but the rainbow ones.
bool Fits(const QFJewelInstance& jewel, Jewel::JEWEL_SHAPE socket) {
    constexpr auto kRainbow = Jewel::JEWEL_SHAPE::RAINBOW;
    return socket == kRainbow ? jewel.Shape() != kRainbow : jewel.Shape() == socket;
}

}  // namespace

JewelTabPanel::JewelTabPanel() : WornGearTabPanel(kKind) {}

void JewelTabPanel::init(AbstractTabPanel& owner) {
    WornGearTabPanel::init(owner);
    BindClick("08BT_JewelSelect/Button_Select", &JewelTabPanel::OnJewelEquipButton);
    BindClick("08BT_JewelSelect/Button_Cancel", &JewelTabPanel::OnModeCancelButton);
    HelpPopupState::SetHelpBtn(&Object(), "00Title/HelpButton", HelpPopupState::MenuIndex::Equip_Info,
                               "00Title/01Text");
}

// --- The list

// The count is that of all loose jewels, whatever the filter hides.
GearTabPanel::Listing JewelTabPanel::ListGear() const {
    Listing listing;
    const auto* jewels = JewelManager::GetJewelDic(UserStat::MyStat().Userid);
    if (!jewels) return listing;
    const bool isMounting = state == JewelTabState::MountEquipment_Jewel, isFiltered = IsFilterMode();
    const Jewel::JEWEL_SHAPE socket = InventoryInfo::Instance().Target_Jewel_Shape;
    for (const auto& jewel : jewels->Values()) {
        if (jewel->IsMounted()) continue;
        const bool isListed = isMounting ? Fits(*jewel, socket)
                                         : !isFiltered || HaveFilterOptionListInJewel(tFilterList, jewel.get()) > 0;
        if (isListed) listing.items.push_back(jewel);
        if (isListed || !isMounting) ++listing.count;
    }
    return listing;
}

void JewelTabPanel::Sort(ItemList& items) const {
    if (!IsFilterMode()) return WornGearTabPanel::Sort(items);
    ItemScrollList::SortItemList(items, ItemScrollList::ITEM_SORT_TYPE::FILTER_TYPE, SelectedUnit()->RSC()->Attribute(),
                                 tFilterList);
}

// --- The filter

bool JewelTabPanel::IsFilterMode() const {
    return bFilterMode && SelectedUnit() && SelectedUnit()->RSC() && !tFilterList.empty();
}

std::string JewelTabPanel::FilterCaption() const {
    return tFilterList.size() == 1 ? ItemFilters::NameOf(tFilterList.front()) : "";
}

void JewelTabPanel::ClearFilterMode() {
    tFilterList.clear();
    WornGearTabPanel::ClearFilterMode();
}

void JewelTabPanel::OpenFilter() {
    JewelFilterPopupState::OpenPopup();
}

int32_t JewelTabPanel::HaveFilterOptionListInJewel(std::span<const ItemFilterEnum> filters,
                                                   const QFJewelInstance* jewel) {
    const bool meetsAll =
        jewel && std::ranges::all_of(filters, [jewel](ItemFilterEnum filter) { return Meets(*jewel, filter); });
    return meetsAll ? static_cast<int32_t>(filters.size()) : 0;
}

int32_t JewelTabPanel::GetFirstFilterOption(const QFJewelInstance& jewel) {
    constexpr auto kCount = static_cast<int32_t>(ItemFilterEnum::MAX);
    int32_t filter = 0;
    while (filter < kCount && !Meets(jewel, static_cast<ItemFilterEnum>(filter))) ++filter;
    return filter;
}

// --- What is selected

void JewelTabPanel::SelectEquipedEquipment(int32_t slot) {
    if (!SelectedUnit()) return;
    const auto piece = SelectedUnit()->GetEquipment(static_cast<Equipment::EQUIPMENT_TYPE>(slot + 1));
    if (piece) InventoryInfo::Instance().Select_Unit_Equiped_Equipment = piece;
}

void JewelTabPanel::ShowSelection() {
    WornGearTabPanel::ShowSelection();
    const bool isMounting = state == JewelTabState::MountEquipment_Jewel;
    ShowListBar(!isMounting);
    SetActive(kMountBar, isMounting);
    CloseFor("08BT_JewelSelect/Button_Select",
             selectedItem ? "" : LocalizedText::Get("JewelTabPanel_ChooseJewelFirst"));
}

// The worn piece comes before one of the inventory whose socket is being filled.
void JewelTabPanel::ShowMiniPopups() {
    if (state == JewelTabState::UnmountEquipment_Jewel) return;
    const InventoryInfo& selection = InventoryInfo::Instance();
    const Piece& worn = selection.Select_Unit_Equiped_Equipment;
    const Piece& holder = worn ? worn : selection.Target_Equipment_By_Jewel;
    if (holder) {
        ShowWornPopup(holder, nullptr, [tab = Ref(this)] {
            if (!tab) return;
            tab->DeselectEquipedItem();
            tab->DeselectItemList();
            tab->OnModeCancelButton();
        });
    } else {
        Manage().equipedMiniPopup->HidePopup();
    }
    ShowItemPopup();
}

// A jewel is shown for the piece that may take it.
void JewelTabPanel::ShowItemPopup() {
    InventoryInfo& selection = InventoryInfo::Instance();
    ItemMiniPopup& popup = *Manage().itemMiniPopup;
    selection.Select_Equipment = std::dynamic_pointer_cast<QFEquipmentInstance>(selectedItem);
    if (!selectedItem) return popup.HidePopup();
    const Piece& worn = selection.Select_Unit_Equiped_Equipment;
    CloseSidesOf(*Manage().equipedMiniPopup);
    popup.ShowPopup(Manage(), selectedItem, worn ? worn : selection.Target_Equipment_By_Jewel, [tab = Ref(this)] {
        if (!tab) return;
        tab->DeselectItemList();
        tab->update();
    });
}

// --- Filling a socket

void JewelTabPanel::ChooseJewelFor(Jewel::JEWEL_SHAPE socket) {
    InventoryInfo::Instance().Target_Jewel_Shape = socket;
    if (state != JewelTabState::MountEquipment_Jewel)
        GetItemList()->PrevScrollPosition = GetItemList()->scrollList().ScrollPosition2();
    state = JewelTabState::MountEquipment_Jewel;
    DeselectItemList();
}

// The mini popup of the jewel has the same button, with all that must hold first.
void JewelTabPanel::OnJewelEquipButton() {
    if (Manage().itemMiniPopup->IsShown()) Manage().itemMiniPopup->OnEquipButton();
}

void JewelTabPanel::OnModeCancelButton() {
    const JewelTabState before = std::exchange(state, JewelTabState::Normal);
    if (before == JewelTabState::UnmountEquipment_Jewel) selectedItem = nullptr;
    if (const Piece target = std::exchange(InventoryInfo::Instance().Target_Equipment_By_Jewel, nullptr))
        selectedItem = target;
    DeactivateSocketAnimation();
    update();
    if (before == JewelTabState::MountEquipment_Jewel)
        SetItemScrollListPosition(std::max(0.0f, std::exchange(GetItemList()->PrevScrollPosition, -1.0f)));
}

}  // namespace gh
