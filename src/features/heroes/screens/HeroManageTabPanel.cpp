/*
 * Runs the column of sub tabs beside the hero list and the panel that belongs to the open one. Sub
 * tabs form families that share one panel, which is made on first use, kept until destroy and
 * prepared for the wanted mode before each opening. UpdateSubTab is the single way to change tabs:
 * it hides the old family, lays out the column, records the new tab and opens its panel. The page
 * also owns two mini popups for items, while the hero list and the selection belong to the hall.
 */
#include "features/heroes/screens/HeroManageTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/controls/RadioButton.h"
#include "engine/scene/MethodList.h"
#include "features/cards/screens/CardTabPanel.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/screens/HeroInfoTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/heroes/screens/SkillInfoTabPanel.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemScrollList.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "features/runes/screens/RunePowerUpPopupState.h"
#include "features/runes/screens/RuneTabPanel.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialManager.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {
namespace manage {

using SubTab = HeroManageTabPanel::SUB_TAB_PANEL_TYPE;
using enum HeroManageTabPanel::SUB_TAB_PANEL_TYPE;

// --- The panels

// A family goes by its first sub tab.
SubTab FamilyOf(SubTab tab) {
    if (tab == EQUIPMENT_SELL_PANEL || tab == EQUIPMENT_EXTRACTION_PANEL) return EQUIPMENT_PANEL;
    if (tab == RUNE_SELL_PANEL) return RUNE_PANEL;
    return tab == CARD_EXTRACTION_PANEL ? CARD_PANEL : tab;
}

// A family's value less one is its index in both kFamilies and subTabPanelList. A tab of value 0
// wraps round to a huge index, which the range check in PanelOf turns into no panel.
size_t SlotOf(SubTab tab) {
    return static_cast<size_t>(FamilyOf(tab)) - 1;
}

void Rewind(ItemScrollList* list) {
    if (list) list->scrollList().SetScrollPosition2(0);
}

void PrepareEquipment(AbstractTabPanel& panel, SubTab tab) {
    using enum EquipmentTabPanel::EquipmentTabState;
    // The cast relies on kFamilies, which pairs each Prepare function with the panel of its own
    // family.
    auto& equipment = static_cast<EquipmentTabPanel&>(panel);
    Rewind(equipment.GetItemList());
    equipment.state = tab == EQUIPMENT_PANEL ? Normal : tab == EQUIPMENT_SELL_PANEL ? Sell : Extraction;
    // Selling and extracting start from an unfiltered list; the normal mode keeps the filter the
    // player has set.
    if (equipment.state != Normal) equipment.ClearFilterMode();
}

void PrepareJewels(AbstractTabPanel& panel, SubTab) {
    auto& jewels = static_cast<JewelTabPanel&>(panel);
    Rewind(jewels.GetItemList());
    jewels.state = JewelTabPanel::JewelTabState::Normal;
}

void PrepareRunes(AbstractTabPanel& panel, SubTab tab) {
    using enum RuneTabPanel::RuneTabState;
    auto& runes = static_cast<RuneTabPanel&>(panel);
    Rewind(runes.GetItemList());
    runes.state = tab == RUNE_PANEL ? Normal : Sell;
    // As with equipment, only the normal mode keeps its filter.
    if (runes.state != Normal) runes.ClearFilterMode();
}

void PrepareCards(AbstractTabPanel& panel, SubTab tab) {
    using enum CardTabPanel::CARD_TAP_STATE;
    auto& cards = static_cast<CardTabPanel&>(panel);
    Rewind(cards.GetItemList());
    cards.state = tab == CARD_PANEL ? Normal : Extraction;
}

struct Family {
    std::string_view name;  // Of its panel's template.
    float y;
    // Gives the object its panel component; the concrete type is fixed here by the table.
    AbstractTabPanel& (*PanelOn)(GameObject&);
    // Null for a panel that has a single mode and no list to rewind.
    void (*Prepare)(AbstractTabPanel&, SubTab) = nullptr;
    // Empty where the family has no further buttons to unfold.
    std::string_view unfoldingClip = {};
};

// The order must follow the values of the enum, because SlotOf computes the index and nothing
// compares names.
constexpr Family kFamilies[] = {
    {"02Right_Info", 20, AbstractTabPanel::On<HeroInfoTabPanel>},
    {"03Right_Skill", -108, AbstractTabPanel::On<SkillInfoTabPanel>},
    {"04Right_Equipment2", -108, AbstractTabPanel::On<EquipmentTabPanel>, PrepareEquipment, "TabButtonAni_1Equip_On"},
    {"05Right_Jewel", -108, AbstractTabPanel::On<JewelTabPanel>, PrepareJewels, "TabButtonAni_2Jewel_On"},
    {"06Right_Rune", -108, AbstractTabPanel::On<RuneTabPanel>, PrepareRunes, "TabButtonAni_3Rune_On"},
    {"08Right_Card", -108, AbstractTabPanel::On<CardTabPanel>, PrepareCards, "TabButtonAni_4Card_On"},
};

// --- The buttons that open popups

void DeselectEquipment() {
    auto* equipment = ShownSubTab<EquipmentTabPanel>();
    // The equipment page need not be the one shown, and then there is nothing to deselect.
    if (!equipment) return;
    equipment->DeselectItemList();
    equipment->DeselectEquipedItem();
}

void OnEquipmentAllSellButton() {
    // Selling everything is blocked during the tutorial and while an explanation is open.
    if (PlayerInfo::isTutorial() || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP)) return;
    QFSound::PlaySE(ScreenPart::kClick);
    DeselectEquipment();
    if (auto* equipment = ShownSubTab<EquipmentTabPanel>()) equipment->ClearFilterMode();
    Game::PushSubGameState(Game::EQUIPMENT_ALL_SELL_POPUP_STATE);
}

void OpenJewelPage(JewelManagePopupState::JEWEL_MANAGE_STATE page) {
    QFSound::PlaySE(ScreenPart::kClick);
    JewelManagePopupState::OnOpen(page, nullptr);
}

void OnJewelPowerUpButton() {
    DeselectEquipment();
    OpenJewelPage(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP);
}

void OnJewelCombineButton() {
    OpenJewelPage(JewelManagePopupState::JEWEL_MANAGE_STATE_COMBINE);
}

void OnJewelAlchemyButton() {
    OpenJewelPage(JewelManagePopupState::JEWEL_MANAGE_STATE_ALCHEMY);
}

void OnRunePowerUpButton() {
    QFSound::PlaySE(ScreenPart::kClick);
    if (auto* runes = ShownSubTab<RuneTabPanel>()) runes->DeselectItemList();
    RunePowerUpPopupState::OnOpen(0);
}

// --- The column, from the top down

struct ColumnButton {
    std::string_view path;
    SubTab family;
    SubTab subTab;  // None for one that opens a popup.
    // If set, a tap runs this and the open sub tab stays as it is.
    void (*OnTap)() = nullptr;

    // The button of a popup has NONE as its sub tab, so it never leads.
    bool LeadsFamily() const { return subTab == family; }
};

// The order is the layout: SetTabPosition stacks the rows as they stand here, so a family's
// members have to follow its leader. UpdateSubTab also searches this table for the button to
// switch on.
constexpr ColumnButton kColumn[] = {
    {"01Left_SubTab/01", INFO_PANEL, INFO_PANEL},
    {"01Left_SubTab/02", SKILL_PANEL, SKILL_PANEL},
    {"01Left_SubTab/03", EQUIPMENT_PANEL, EQUIPMENT_PANEL},
    {"01Left_SubTab/04", EQUIPMENT_PANEL, NONE, OnEquipmentAllSellButton},
    {"01Left_SubTab/05", EQUIPMENT_PANEL, EQUIPMENT_SELL_PANEL},
    {"01Left_SubTab/06", EQUIPMENT_PANEL, EQUIPMENT_EXTRACTION_PANEL},
    {"01Left_SubTab/07", JEWEL_PANEL, JEWEL_PANEL},
    {"01Left_SubTab/08", JEWEL_PANEL, NONE, OnJewelPowerUpButton},
    {"01Left_SubTab/09", JEWEL_PANEL, NONE, OnJewelCombineButton},
    {"01Left_SubTab/10", JEWEL_PANEL, NONE, OnJewelAlchemyButton},
    {"01Left_SubTab/11", RUNE_PANEL, RUNE_PANEL},
    {"01Left_SubTab/12", RUNE_PANEL, NONE, OnRunePowerUpButton},
    {"01Left_SubTab/13", RUNE_PANEL, RUNE_SELL_PANEL},
    {"01Left_SubTab/14", CARD_PANEL, CARD_PANEL},
    {"01Left_SubTab/15", CARD_PANEL, CARD_EXTRACTION_PANEL},
};

constexpr float kColumnTop = 345, kLeadHeight = 90, kMemberHeight = 70;

}  // namespace manage
}  // namespace

// --- Its life

void HeroManageTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    for (const manage::ColumnButton& button : manage::kColumn) {
        // A row either opens a popup or changes the sub tab. The tab is copied into the handler,
        // which runs long after this loop.
        if (button.OnTap)
            BindTap(button.path, button.OnTap);
        else
            BindTap(button.path, {this, [this, tab = button.subTab] { OnSubTabButton(tab); }});
    }
    equipedMiniPopup = Get("Common_ItemPopup/04Popup").GetOrAddComponent<ItemMiniPopup>();
    itemMiniPopup = Get("Common_ItemPopup/05Popup").GetOrAddComponent<ItemMiniPopup>();
    equipedMiniPopup->popupType = ItemMiniPopup::ItemPopupType::Equiped;
    itemMiniPopup->popupType = ItemMiniPopup::ItemPopupType::Normal;
    equipedMiniPopup->HidePopup();
    itemMiniPopup->HidePopup();
    RecommendItem.Init();
    SetActive("Common_ItemPopup/09CheatEquip", false);
    SetActive("01Left_SubTab/SubMenuBlock", false);
}

void HeroManageTabPanel::open() {
    AbstractTabPanel::open();
    InventoryInfo::Instance().Init();
    RecommendItem.Init();
    // The wish is used up by reading it, so the next opening starts on the info page again. On a
    // visit it is dropped without effect.
    const int32_t wish = std::exchange(HeroPubUIPopupState::sub_tab_index, 0);
    UpdateSubTab(QFSocial::isHome && wish != 0 ? static_cast<SUB_TAB_PANEL_TYPE>(wish) : manage::INFO_PANEL);
    Hall().UpdateList();
    Hall().ResetDefaultTabAndFilterDelegate();
    Observe(ItemDB::Instance());
    if (!TutorialManager::IsTutorialCleared(TutorialType::Rune) && !TutorialManager::IsExistQuest(TutorialType::Rune))
        TutorialManager::StartTutorial(TutorialType::Rune);
}

void HeroManageTabPanel::update() {
    if (AbstractTabPanel* panel = CurrentSubTabPanel()) panel->update();
}

// These three show how long the hero's card still works.
void HeroManageTabPanel::GameLoop() {
    // The other panels are not run from here.
    const SUB_TAB_PANEL_TYPE tab = selectedSubTabIndex;
    if (tab != manage::INFO_PANEL && tab != manage::SKILL_PANEL && tab != manage::CARD_PANEL) return;
    if (AbstractTabPanel* panel = CurrentSubTabPanel()) panel->GameLoop();
}

void HeroManageTabPanel::hide() {
    // The panel is hidden while the index still names it. The reset to NONE then lets the next
    // open choose the same tab again; otherwise UpdateSubTab would take it for the current one and
    // return.
    HideSubTab(selectedSubTabIndex);
    selectedSubTabIndex = manage::NONE;
    AbstractTabPanel::hide();
}

void HeroManageTabPanel::destroy() {
    subTabPanelList = {};
    for (Ref<ItemMiniPopup>* popup : {&equipedMiniPopup, &itemMiniPopup}) {
        // The member is emptied before the popup is released, so a second destroy finds nothing to
        // release.
        if (ItemMiniPopup* leaving = std::exchange(*popup, nullptr)) leaving->ReleasePoolObject();
    }
    AbstractTabPanel::destroy();
}

HeroPubUIPopupState& HeroManageTabPanel::Hall() {
    return Game::Popup<HeroPubUIPopupState>();
}

UnitScrollList* HeroManageTabPanel::UnitList() const {
    return Hall().UnitList();
}

const std::shared_ptr<QFUnitInstance>& HeroManageTabPanel::SelectedUnit() const {
    return Hall().SelectedUnit();
}

// --- The sub tabs

void HeroManageTabPanel::OnSubTabButton(SUB_TAB_PANEL_TYPE tab) {
    // A tap on the open tab does nothing and makes no sound.
    if (tab == selectedSubTabIndex) return;
    UpdateSubTab(tab);
    QFSound::PlaySE(kClick);
}

void HeroManageTabPanel::UpdateSubTab(SUB_TAB_PANEL_TYPE tab) {
    using namespace manage;
    const SubTab previous = selectedSubTabIndex;
    // The bounds matter for the wish taken in open, which is a plain number cast to the enum.
    if (tab <= NONE || tab >= MAX || tab == previous) return;

    // The mini popups follow the player between the equipment and its jewels.
    const bool hadMiniPopups = FamilyOf(previous) == EQUIPMENT_PANEL || previous == JEWEL_PANEL;
    // This compares the tab itself and not its family, so going from the equipment to its selling
    // or extraction page hides the popups too.
    if (hadMiniPopups && tab != EQUIPMENT_PANEL && tab != JEWEL_PANEL) {
        equipedMiniPopup->HidePopup();
        itemMiniPopup->HidePopup();
    }
    // Within a family the panel stays up and the column keeps its layout: going from the equipment
    // to its selling page only prepares the same panel for selling and opens it again.
    if (FamilyOf(tab) != FamilyOf(previous)) {
        HideSubTab(previous);
        if (const std::string_view clip = kFamilies[SlotOf(tab)].unfoldingClip; !clip.empty())
            Get<Animation>("01Left_SubTab").Play(clip);
        SetTabPosition(tab);
    }
    // Set before the panel opens, so that whatever runs during the opening already finds the new
    // tab.
    selectedSubTabIndex = tab;
    // The search result is used directly, so each sub tab between NONE and MAX must have a row in
    // kColumn.
    Get<RadioButton>(std::ranges::find(kColumn, tab, &ColumnButton::subTab)->path).SetValue(true);
    OpenSubTab(tab);
    Hall().UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL, static_cast<int32_t>(tab));
    Hall().ShowBarsOfTab();
}

// A visitor may look at a hero, but not at its gear.
void HeroManageTabPanel::SetTabPosition(SUB_TAB_PANEL_TYPE tab) const {
    using namespace manage;
    float top = kColumnTop;
    for (const ColumnButton& button : kColumn) {
        // Leaders are always unfolded; members only while their own family is open.
        const bool isUnfolded = button.LeadsFamily() || button.family == FamilyOf(tab);
        GameObject& object = Get(button.path);
        object.SetActive(isUnfolded && (QFSocial::isHome || button.family <= SKILL_PANEL));
        // A folded row takes up no height, so the rows below it move up.
        if (!isUnfolded) continue;
        const float height = button.LeadsFamily() ? kLeadHeight : kMemberHeight;
        // Positions are centres. With the jewels open, the first three leaders stand at 300, 210
        // and 120, the equipment members are skipped, the jewel leader stands at 30 and its first
        // member at -50, which is -15 less half of 70.
        object.localPosition.y = top - height / 2;
        top -= height;
    }
}

// None for a tab outside the table and for a family whose panel has not been opened yet.
AbstractTabPanel* HeroManageTabPanel::PanelOf(SUB_TAB_PANEL_TYPE tab) const {
    const size_t slot = manage::SlotOf(tab);
    return slot < subTabPanelList.size() ? subTabPanelList[slot].get() : nullptr;
}

AbstractTabPanel& HeroManageTabPanel::MakePanel(SUB_TAB_PANEL_TYPE tab) {
    constexpr float kPanelX = 428;
    const manage::Family& family = manage::kFamilies[manage::SlotOf(tab)];
    GameObject& object =
        PlaceTab(Format("Prefabs/ModelessPopupUIs/HeroPub/HeroManage/{0}", family.name), {kPanelX, family.y, -1});
    AbstractTabPanel& panel = family.PanelOn(object);
    // Entered in the list before init, so that a lookup made during init already finds the panel.
    subTabPanelList[manage::SlotOf(tab)] = panel;
    panel.init(*this);
    return panel;
}

void HeroManageTabPanel::OpenSubTab(SUB_TAB_PANEL_TYPE tab) {
    AbstractTabPanel& panel = PanelOf(tab) ? *PanelOf(tab) : MakePanel(tab);
    // Runs before open, which is to find the mode set and the list rewound.
    if (const auto Prepare = manage::kFamilies[manage::SlotOf(tab)].Prepare) Prepare(panel, tab);
    panel.open();
}

void HeroManageTabPanel::HideSubTab(SUB_TAB_PANEL_TYPE tab) const {
    if (AbstractTabPanel* panel = PanelOf(tab)) panel->hide();
}

// Covers the equipment and jewel pages only; on any other page the result is null, so callers have
// to test it.
ItemScrollList* HeroManageTabPanel::GetItemList() const {
    if (auto* equipment = dynamic_cast<EquipmentTabPanel*>(CurrentSubTabPanel())) return equipment->GetItemList();
    auto* jewels = dynamic_cast<JewelTabPanel*>(CurrentSubTabPanel());
    return jewels ? jewels->GetItemList() : nullptr;
}

void HeroManageTabPanel::OnLockedRune() {
    GameUI::ToastPopupMessegeWithTextID("RuneTabPanel_IsLockRuneSpace");
}

void HeroManageTabPanel::Methods(MethodList& method) {
    method("OnLockedRune", OnLockedRune);
}

// --- The mini popups

bool HeroManageTabPanel::IsMiniPopupOn() const {
    return equipedMiniPopup->IsShown() || itemMiniPopup->IsShown();
}

void HeroManageTabPanel::SelectEquipByFitUnits(ItemMiniPopup& child,
                                               const std::shared_ptr<QFEquipmentInstance>& piece) {
    // Whichever of the two popups is not the child counts as the other, and it is closed so that
    // the list of fitting heroes goes with one popup only.
    ItemMiniPopup& other = &child == itemMiniPopup.get() ? *equipedMiniPopup : *itemMiniPopup;
    if (other.IsShown()) other.OnCloseButton();
    if (!child.m_fitUnitPopup) return;
    // The callback may come after the mini popup has gone, so it holds a reference that it can
    // test.
    child.m_fitUnitPopup->ShowPopup(*this, piece, [popup = Ref(&child)] {
        if (popup) popup->CloseEffective();
    });
}

void HeroManageTabPanel::CloseEquipByFitUnits(ItemMiniPopup& child, bool bControlToggle) {
    FitUnitsPopup* fitting = child.m_fitUnitPopup;
    if (!fitting || !fitting->Object().ActiveInHierarchy()) return;
    // Without bControlToggle the callback given in SelectEquipByFitUnits is removed first, so
    // closing the list does not call CloseEffective on the mini popup.
    if (!bControlToggle) fitting->ClearCloseCb();
    fitting->OnCloseButton();
}

void HeroManageTabPanel::UpdateItemDB_ChangeStatus(QFElementSO* item) {
    for (ItemMiniPopup* popup : {itemMiniPopup.get(), equipedMiniPopup.get()}) {
        // Both popups are looked at, since either may show the changed item; a hidden one is left
        // alone.
        if (popup->IsShown() && popup->HaveItem(item)) popup->UpdateUI();
    }
}

}  // namespace gh
