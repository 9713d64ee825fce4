/*
 * Shows the heroes of one element in a list, with a page of looks or skills beside it. Start binds
 * the tabs, prepares both pages and opens the fire tab. UpdateTab rebuilds the list and chooses
 * its first hero, then UpdateSubTab opens the page. The chosen hero is held in m_unit, which
 * BaseFilter reads to mark the icons. A tap in the list goes through OnInfoSlot, which changes the
 * hero and takes away his mark as new.
 */
#include "features/collection/screens/CollectionUIPopupState.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/GeneralData.h"
#include "engine/controls/RadioButton.h"
#include "features/collection/screens/HeroLookTabPanel.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/SkillInfoTabPanel.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using Tab = CollectionUIPopupState::TAB_PANEL_TYPE;
using SubTab = CollectionUIPopupState::SUB_TAB_PANEL_TYPE;

const PopupClass<CollectionUIPopupState> registered("Popup_CollectionUI", kFullScreen);

struct ElementTab {
    Tab tab;
    std::string_view button, name, look, skills;  // The keys of its name and its tips.
};

// The rows must follow the numbers of the tabs, because RowOf finds them by position.
constexpr ElementTab kElementTabs[] = {
    {Tab::FIRE, "CollectionUI/01Top/02TopMenu/TopMenu01", "Common_ElementFire",
     "CollectionUIPopupState_Tip_collection_fire_info", "CollectionUIPopupState_Tip_collection_fire_skill"},
    {Tab::WATER, "CollectionUI/01Top/02TopMenu/TopMenu02", "Common_ElementWater",
     "CollectionUIPopupState_Tip_collection_water_info", "CollectionUIPopupState_Tip_collection_water_skill"},
    {Tab::WOOD, "CollectionUI/01Top/02TopMenu/TopMenu03", "Common_ElementWood",
     "CollectionUIPopupState_Tip_collection_tree_info", "CollectionUIPopupState_Tip_collection_tree_skill"},
    {Tab::LIGHT, "CollectionUI/01Top/02TopMenu/TopMenu04", "Common_ElementLight",
     "CollectionUIPopupState_Tip_collection_light_info", "CollectionUIPopupState_Tip_collection_light_skill"},
    {Tab::DARK, "CollectionUI/01Top/02TopMenu/TopMenu05", "Common_ElementDark",
     "CollectionUIPopupState_Tip_collection_dark_info", "CollectionUIPopupState_Tip_collection_dark_skill"},
};

struct BookPage {
    SubTab tab;
    std::string_view button, object;
    AbstractTabPanel& (*PanelOn)(GameObject& object);
};

// In the order of SubTab, counted from 1: both UpdateSubTab and CurrentSubTabPanel subtract 1 to
// get the index.
constexpr BookPage kPages[] = {
    {SubTab::INFO_PANEL, "CollectionUI/02Middle/01Left_SubTab/01", "CollectionUI/02Middle/02Right_Info",
     AbstractTabPanel::On<HeroLookTabPanel>},
    {SubTab::SKILL_PANEL, "CollectionUI/02Middle/01Left_SubTab/02", "CollectionUI/02Middle/03Right_Skill",
     AbstractTabPanel::On<SkillInfoTabPanel>},
};

const ElementTab& RowOf(Tab tab) {
    // Tab 1 is row 0 and tab 5 is row 4. The empty value 0, which End sets, has no row and must
    // not be passed.
    return kElementTabs[static_cast<size_t>(tab) - 1];
}

std::vector<std::shared_ptr<QFUnitInstance>> HeroesOf(Tab element) {
    std::vector<std::shared_ptr<QFUnitInstance>> heroes;
    for (const auto& [id, row] : Game::RSC().unit->dic) {
        // The number of a tab is also the attribute of its heroes. The catalogue holds more than
        // the book shows, so canCollection sorts out the rest.
        if (row.attribute == static_cast<int32_t>(element) && QFUnitInstance::canCollection(row.Purpose()))
            heroes.push_back(UnitManager::FromCatalogue(row, CollectionUIPopupState::heroDiplayDefaultLv));
    }
    return heroes;
}

}  // namespace

// --- Opening and closing

void CollectionUIPopupState::Start() {
    bars = {.frame = true, .titleKey = "CollectionUIPopupState_Collection"};
    BindTap("CollectionUI/01Top/Close_Button", [this] { Close(); });
    for (const ElementTab& row : kElementTabs) {
        BindTap(row.button, [this, tab = row.tab] {
            // A tap on the open tab changes nothing; otherwise the list would be rebuilt and the
            // player's choice lost.
            if (tab == selectedTabIndex) return;
            UpdateTab(tab);
            QFSound::PlaySE(kClick);
        });
    }
    for (size_t index = 0; const BookPage& page : kPages) {
        AbstractTabPanel& panel = page.PanelOn(Get(page.object));
        // Filled in the order of kPages, so that the number of a page less 1 finds its panel.
        subTabPanelList[index++] = panel;
        panel.init(*this);
        BindTap(page.button, [this, tab = page.tab] {
            if (tab == selectedSubTabIndex) return;
            UpdateSubTab(tab);
            QFSound::PlaySE(kClick);
        });
    }
    UnitList().SetIconInfoTapDelegate({this, &CollectionUIPopupState::OnInfoSlot});
    SetTopTabFlags();
    // Comes last, because it fills the list and opens a page: the tap delegate must be set and
    // both panels initialized by then.
    UpdateTab(Tab::FIRE);
}

void CollectionUIPopupState::End() {
    selectedTabIndex = {};
    // With no page selected, CurrentSubTabPanel gives null, so the next UpdateSubTab has nothing
    // to hide.
    selectedSubTabIndex = {};
    m_unit = nullptr;
}

UnitScrollList& CollectionUIPopupState::UnitList() const {
    return Get<UnitScrollList>("CollectionUI/03Left/UnitList");
}

AbstractTabPanel* CollectionUIPopupState::CurrentSubTabPanel() const {
    return selectedSubTabIndex == SubTab{} ? nullptr
                                           : subTabPanelList.at(static_cast<size_t>(selectedSubTabIndex) - 1).get();
}

// --- The tabs

void CollectionUIPopupState::UpdateTab(TAB_PANEL_TYPE tab) {
    // Set first, since the list and the tip both depend on it. The list comes before the page, so
    // that the page opens with the new hero already chosen.
    selectedTabIndex = tab;
    Get<RadioButton>(RowOf(tab).button).SetValue(true);
    UpdateList();
    UpdateSubTab(SubTab::INFO_PANEL);
}

void CollectionUIPopupState::UpdateSubTab(SUB_TAB_PANEL_TYPE subTab) {
    // Hides the old page while selectedSubTabIndex still names it. If the page stays the same, it
    // is hidden and opened again, which happens when the element changes.
    if (AbstractTabPanel* shown = CurrentSubTabPanel()) shown->hide();
    selectedSubTabIndex = subTab;
    Get<RadioButton>(kPages[static_cast<size_t>(subTab) - 1].button).SetValue(true);
    CurrentSubTabPanel()->open();

    const ElementTab& element = RowOf(selectedTabIndex);
    SetTextById("CollectionUI/03Left/02InfoBox/Info_TEXT",
                subTab == SubTab::INFO_PANEL ? element.look : element.skills);
}

void CollectionUIPopupState::SetTopTabFlags() const {
    for (const ElementTab& row : kElementTabs) {
        // One new hero of the element is enough for the flag. Ids without a row in the catalogue
        // are passed over.
        const bool isNew = std::ranges::any_of(GeneralData::GetGeneralData().NewCollectedRscIDs, [&](int32_t id) {
            const Unit* hero = UnitSys::GetRSC(id);
            return hero && hero->attribute == static_cast<int32_t>(row.tab);
        });
        SetActive(std::string(row.button) + "/Flag_NEW", isNew);
    }
}

// --- The heroes

void CollectionUIPopupState::UpdateList() {
    const auto heroes = UnitList::Of(HeroesOf(selectedTabIndex));
    UnitScrollList::SortUnitList(*heroes, UnitScrollList::UNIT_SORT_TYPE::RSCID_TYPE);
    // IsNewCollectUnit is true for a hero who is still lacking, so the others are counted: with 40
    // heroes, 28 of them lacking, the text gets 12 and 40.
    const auto collected = std::ranges::count_if(
        heroes->things, [](const auto& hero) { return !UnitManager::IsNewCollectUnit(hero->rsc_id); });
    SetTextById("CollectionUI/03Left/01Slot_Number/Text", "CollectionUIPopupState_ElementHeroList",
                LocalizedText::Get(RowOf(selectedTabIndex).name), collected, heroes->Count());
    // Taken after sorting, so it is the first hero in the list; an element without heroes gives
    // null.
    m_unit = heroes->things.empty() ? nullptr : heroes->things.front();
    UnitList().SetUnitList(heroes);
    // Set after m_unit, which BaseFilter compares with each entry.
    UnitList().ResetIconInfoFilterDelegate({this, &CollectionUIPopupState::BaseFilter});
}

void CollectionUIPopupState::BaseFilter(UnitIconInfo& entry) const {
    if (!entry.m_unit) return;
    entry.bPowerup = entry.bLv = false;
    // Compares pointers, not ids, so m_unit has to come from the list that is shown.
    entry.bSelect = entry.m_unit == m_unit;
    entry.bBlind = UnitManager::IsNewCollectUnit(entry.m_unit->rsc_id);
    // A different test from the one above, despite the similar name: this one is for heroes just
    // gained, whose mark OnInfoSlot removes.
    entry.bNew = UnitManager::IsNewCollectionUnit(entry.m_unit->rsc_id);
}

// A hero who is looked at is no longer new.
void CollectionUIPopupState::OnInfoSlot(UnitIconInfo& entry) {
    QFSound::PlaySE(kClick);
    // An empty slot or the hero already chosen gives only the sound.
    if (!entry.m_unit || entry.m_unit == m_unit) return;
    m_unit = entry.m_unit;
    // Removed before the icons are filtered and the flags are set again, so that both lose the
    // mark. The flag of the tab goes out only with its last new hero.
    UnitManager::RemoveFromNewCollection(m_unit->rsc_id);
    UnitList().ResetIconInfoFilterDelegate({this, &CollectionUIPopupState::BaseFilter});
    CurrentSubTabPanel()->update();
    SetTopTabFlags();
}

}  // namespace gh
