#include "features/items/screens/GearTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/controls/LayoutRect.h"
#include "engine/controls/Sprite.h"
#include "engine/words/Headed.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/Inventory.h"
#include "features/items/ItemDB.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/social/QFSocial.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/ScreenEffect.h"

namespace gh {
namespace {

constexpr std::string_view kFrame = "01ItemList/01ItemList", kGrid = "01ItemList/01ItemList/ScrollList",
                           kTitle = "00Title", kListHead = "02Title", kMoreSlots = "13InventoryAdd",
                           kSubMenuBlock = "01Left_SubTab/SubMenuBlock";
constexpr std::string_view kFilterOff = "/Filter_Off", kFilterOn = "/Filter_On";
constexpr float kGridWidth = 480, kChoiceHeight = 545, kRim = 8;
constexpr float kWearEffectSeconds = 1.5f;

std::string In(std::string_view parent, std::string_view child) {
    return std::string(parent).append(child);
}

}  // namespace

// --- Its life

void GearTabPanel::init(AbstractTabPanel& owner) {
    AbstractTabPanel::init(owner);
    BindTap(In(kMoreSlots, "/BT_Add"), [this] { OnAddSlotButton(); });
    for (const std::string& bar : FilterBars()) {
        BindClick(In(bar, "/Filter_Off/BT_Filter_Off"), [this] { OpenFilter(); });
        BindClick(In(bar, "/Filter_On/BT_Filter_On"), [this] { OpenFilter(); });
        BindClick(In(bar, "/Filter_On/BT_Filter_Quit"), [this] { ExitFilterMode(/*immediately=*/false); });
    }
    for (const Choice& choice : kind_.choices)
        BindClick(In(choice.panel, "/Button_Cancel"), [this] { OnModeCancelButton(); });
    ClearFilterMode();
}

void GearTabPanel::open() {
    AbstractTabPanel::open();
    chosenItems.clear();
    SetFilterUI();
    ShowMode();
    update();
    Observe(ItemDB::Instance());
}

void GearTabPanel::update() {
    // A screen that was open over the hall may have used it up.
    if (selectedItem && !ItemDB::Instance().Holds(*selectedItem)) selectedItem = nullptr;
    if (!CurrentChoice()) {
        if (UnitScrollList* heroes = Manage().UnitList())
            heroes->SetIconInfoTapDelegate({this, [this](UnitIconInfo& entry) { OnInfoUnitSlot(entry); }});
    }
    UpdateItemList();
    Refresh();
}

void GearTabPanel::hide() {
    DeselectItemList();
    ClearFilterMode();
    GetItemList()->Clear(false);
    BlockMenus("");
    Hall().ResetDefaultTapDelegate();
    Hall().ShowOnlyBG(HeroPubUIPopupState::MENU_BG_TYPE::SKILL_INFO);
    AbstractTabPanel::hide();
}

void GearTabPanel::destroy() {
    GetItemList()->End();
    selectedItem = nullptr;
    chosenItems.clear();
    AbstractTabPanel::destroy();
}

HeroManageTabPanel& GearTabPanel::Manage() const {
    return static_cast<HeroManageTabPanel&>(*parentTabPanel);
}

HeroPubUIPopupState& GearTabPanel::Hall() const {
    return Game::Popup<HeroPubUIPopupState>();
}

const std::shared_ptr<QFUnitInstance>& GearTabPanel::SelectedUnit() const {
    return Hall().SelectedUnit();
}

ItemScrollList* GearTabPanel::GetItemList() const {
    return &Get<ItemScrollList>(kGrid);
}

// --- The list

void GearTabPanel::UpdateItemList() {
    ItemScrollList& grid = *GetItemList();
    const int32_t slots = Inventory::Of(kind_.slots).Slots();
    Listing listing = ListGear();
    SetText("02Title/01Text_Num", Format("({0}/{1})", listing.count, slots));
    SetActive("01ItemList/Empty", IsFilterMode() && listing.items.empty());
    const auto items = ItemList::Of(std::move(listing.items), slots);
    Sort(*items);

    const bool sellsSlots = !CurrentChoice();
    if (grid.GetItemList()->things == items->things && grid.Capacity() == items->Capacity() &&
        grid.EnabledAddSlot == sellsSlots)
        return;
    grid.Clear(false);
    grid.EnabledAddSlot = sellsSlots;
    grid.SetIconInfoTapDelegate({this, &GearTabPanel::OnItemSlot});
    grid.SetIconInfoFilterDelegate({this, &GearTabPanel::ItemListBaseFilter});
    grid.SetItemList(kind_.list, items);
}

void GearTabPanel::Sort(ItemList& items) const {
    ItemScrollList::SortItemList(items, ItemScrollList::ITEM_SORT_TYPE::ALL_TYPE);
}

void GearTabPanel::SetItemScrollListPosition(float position) const {
    GetItemList()->scrollList().SetScrollPosition2(position);
}

void GearTabPanel::ItemListBaseFilter(ItemIconInfo& entry) {
    if (!entry.m_item) return;
    entry.SetItem(entry.m_item);
    const bool isChosen = CurrentChoice() && IsChosen(entry.m_item.get());
    entry.nCheckState = !CurrentChoice() ? 0 : isChosen ? 2 : 1;
    entry.bMultiSelect = isChosen;
    entry.bSelect = !CurrentChoice() && entry.m_item == selectedItem;
    entry.bNew = ItemDB::Instance().IsNewExist(*entry.m_item);
    entry.bBlind = entry.bLock = entry.bPossible = entry.bEquipHero = false;
    if (kind_.list == ItemScrollList::ITEM_SCROLL_TYPE::Card) {  // Its frames are higher.
        entry.bCardSelect = std::exchange(entry.bSelect, false);
        entry.bCardMultiSelect = std::exchange(entry.bMultiSelect, false);
    }
    if (!CurrentChoice()) Mark(entry);
}

void GearTabPanel::MarkAgain() {
    GetItemList()->ResetIconInfoFilterDelegate({this, &GearTabPanel::ItemListBaseFilter});
}

void GearTabPanel::Refresh() {
    if (!SelectedUnit()) return;
    ShowSelection();
    MarkAgain();
    BlockMenus(IsNormal() ? "" : LocalizedText::Get("GearTabPanel_FinishFirst"));
    ReadInFront();
}

// The popup of what was tapped. While the player chooses in the grid, it only informs, and the grid is read instead, or
// before it, so that the numbers in the grid stay.
void GearTabPanel::ReadInFront() const {
    const bool choosesInGrid = !IsNormal() && TakesTaps();
    if (Headed* own = Object().FindOptional<Headed>("04Popup"))
        own->heading = choosesInGrid ? "Tapped last" : "";
    else
        Manage().Get<Headed>("Common_ItemPopup").SetEnabled(!choosesInGrid);
    Object().GetOrAddComponent<Headed>().SetEnabled(choosesInGrid);
}

void GearTabPanel::BlockMenus(std::string_view reason) const {
    Hall().BlockMenus(reason);
    Manage().CoverFor(kSubMenuBlock, reason);
}

void GearTabPanel::DeselectItemList() {
    if (!selectedItem) return;
    if (ItemIconInfo* entry = GetItemList()->FindItemIconInfo(selectedItem.get())) entry->bSelect = false;
    selectedItem = nullptr;
}

// --- Taps

void GearTabPanel::OnItemSlot(ItemIconInfo& entry) {
    Manage().RecommendItem.IsRecommend = false;  // This is the player's own choice.
    if (!TakesTaps()) return;
    if (const Choice* choice = CurrentChoice()) {
        selectedItem = entry.m_item;
        if (!ToggleChosen(*choice)) return QFSound::PlaySE("Silence");
    } else {
        selectedItem = selectedItem == entry.m_item ? nullptr : entry.m_item;
    }
    if (selectedItem && ItemDB::Instance().IsNewExist(*selectedItem)) {
        entry.bNew = false;
        ItemDB::Instance().RemoveNewItem(*selectedItem, /*needSave=*/true);
    }
    QFSound::PlaySE(kClick);
    UpdateSeletedItemText();
    Refresh();
}

void GearTabPanel::OnInfoUnitSlot(UnitIconInfo& entry) {
    if (entry.m_unit == SelectedUnit() || Manage().equipedMiniPopup->IsShown()) return;
    Hall().TakeHero(entry);
    DeselectItemList();
    UpdateItemList();
    Refresh();
}

void GearTabPanel::OnAddSlotButton() {
    if (!QFSocial::isHome || Hall().IsEquipAndSaleModeOn()) return;
    SlotExpandPopupState::OpenPopup(kind_.slots, [tab = Ref(this)] {
        if (tab && tab->Object().ActiveInHierarchy()) tab->update();
    });
}

// --- Choosing many

bool GearTabPanel::IsChosen(const QFElementSO* item) const {
    return std::ranges::count(chosenItems, item, &Item::get) > 0;
}

// False when no more can be chosen.
bool GearTabPanel::ToggleChosen(const Choice& choice) {
    if (std::erase(chosenItems, selectedItem) > 0) return true;
    const int32_t limit = (*Game::RSC().general).*choice.limit;
    if (std::ssize(chosenItems) >= limit) {
        ShowRefused();
        GameUI::ToastPopupMessege(LocalizedText::Get(choice.fullKey, limit));
        return false;
    }
    chosenItems.push_back(selectedItem);
    return true;
}

void GearTabPanel::UpdateSeletedItemText() const {
    const Choice* choice = CurrentChoice();
    if (!choice) return;
    SetTextById(In(choice->panel, "/02Title/01Text"), choice->countKey, chosenItems.size(),
                (*Game::RSC().general).*choice->limit);
    CloseFor(In(choice->panel, choice->button), chosenItems.empty() ? LocalizedText::Get(choice->emptyKey) : "");
}

void GearTabPanel::ShowMode() const {
    using enum HeroPubUIPopupState::MENU_BG_TYPE;
    const bool browses = !CurrentChoice();
    Hall().ShowOnlyBG(browses ? EQUIP : EQUIP_SELL);
    SetActive(kTitle, browses);
    SetActive(kind_.worn, browses);
    SetActive(kind_.filter, browses);
    ShowListHead(browses);
    for (const Choice& choice : kind_.choices) SetActive(choice.panel, &choice == CurrentChoice());
    ShowGridFrame();
    UpdateSeletedItemText();
}

// Its lower edge stays where it is.
void GearTabPanel::ShowGridFrame() const {
    const float height = CurrentChoice() ? kChoiceHeight : GridHeight();
    Get(kFrame).localPosition = {0, (height - kNormalHeight) / 2, -10};
    Get<Sprite>(kFrame).SetSize({kGridWidth + 2 * kRim, height + 2 * kRim});
    Get<LayoutRect>(kGrid).SetSize({kGridWidth, height});
}

void GearTabPanel::ShowListHead(bool shown) const {
    SetActive(kListHead, shown);
    SetActive(kMoreSlots, shown);
}

void GearTabPanel::ShowListBar(bool shown) const {
    SetActive(kind_.filter, shown);
    ShowListHead(shown && !bFilterMode);
}

// --- The filter

std::vector<std::string> GearTabPanel::FilterBars() const {
    std::vector<std::string> bars{std::string(kind_.filter)};
    for (const Choice& choice : kind_.choices) {
        if (!choice.filter.empty()) bars.push_back(In(choice.panel, choice.filter));
    }
    return bars;
}

void GearTabPanel::ShowFilterFaces(bool on) const {
    for (const std::string& bar : FilterBars()) {
        SetActive(In(bar, kFilterOff), !on);
        SetActive(In(bar, kFilterOn), on);
    }
}

void GearTabPanel::SetFilterMode() {
    ShowListHead(false);
    ShowFilterFaces(true);
    Get<Animation>(In(kind_.filter, kFilterOn)).Play("EquipFilter_On");
    bFilterMode = true;
}

void GearTabPanel::ExitFilterMode(bool immediately) {
    ShowListHead(!CurrentChoice());
    ShowFilterFaces(false);
    if (!std::exchange(bFilterMode, false)) return;
    if (!immediately && !CurrentChoice()) {
        const std::string face = In(kind_.filter, kFilterOn);
        SetActive(face, true);
        Get<Animation>(face).Play("EquipFilter_Off");  // It ends by hiding the face.
    }
    UpdateItemList();
}

void GearTabPanel::ClearFilterMode() {
    ExitFilterMode(/*immediately=*/true);
}

void GearTabPanel::SetFilterUI() const {
    const std::string caption = FilterCaption();
    for (const std::string& bar : FilterBars()) SetText(In(bar, "/Filter_On/Text_EquipOption"), caption);
}

// --- What the cache tells

void GearTabPanel::UpdateItemDB() {
    chosenItems.clear();
    DeselectItemList();
    UpdateSeletedItemText();
    update();
}

// What has been locked can't be given up.
void GearTabPanel::UpdateItemDB_ChangeStatus(QFElementSO* item) {
    if (CurrentChoice()) {
        std::erase_if(chosenItems, [item](const Item& chosen) { return chosen.get() == item; });
        DeselectItemList();
        UpdateSeletedItemText();
    }
    update();
}

// --- Putting on

void GearTabPanel::PlayWearEffect(GameObject& icon) {
    const Ref<GameObject> effect = PlayScreenEffect(icon, "Prefabs/UIEffect/SkillActive");
    GameUI::LockInput();
    GameUI::DelayedAction(
        [effect] {
            if (effect) effect->Destroy();
            GameUI::UnlockInput();
        },
        kWearEffectSeconds);
}

}  // namespace gh
