#pragma once

#include <any>
#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <utility>
#include <vector>

#include "features/growth/GrowthScrollMemory.h"
#include "ui/PopupState.h"

namespace gh {

class AbstractTabPanel;
class GrowthSubTabPanel;
class HeroManageTabPanel;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;
template <class Thing>
class InventoryList;

// The hero hall: four tabs beside one list of heroes. The hall owns the list and the selected hero; each tab puts its
// own marks and tap handler on the list. On a visit it shows the host's heroes, on the hero tab alone.
class HeroPubUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::HERO_PUB_UI_POPUP_STATE;
    using Hero = std::shared_ptr<QFUnitInstance>;
    enum class TAB_PANEL_TYPE { NONE, TEAM_PANEL, HERO_PANEL, POWERUP_PANEL, COSTUME_PANEL };
    enum class MENU_BG_TYPE { SKILL_INFO, EQUIP, EQUIP_SELL };

    // The tabs that the next opening shows; 0 for the usual ones.
    static inline int32_t top_tab_index = 0, sub_tab_index = 0;

    // What a screen of the hall does once its request has succeeded.
    std::function<void(const std::any&)> callbackAction;

    static void OpenPopup(std::span<const Hero> listedFirst);
    static void Init(GameObject* pooledRoot);

    void SetUIText() override;
    void Start() override;
    void OnTop() override;
    void GameLoop() override;
    void UpdatePartyDB() override;
    void OnPressBackKey() override;
    void OnWindowSizeChanged(int, int) override { UpdateTipText(tip_); }
    void End() override;

    // --- The tabs. A closed hall has no panels.

    AbstractTabPanel* CurrentTabPanel() const { return GetTabPanelByIndex(selectedTabIndex); }
    AbstractTabPanel* GetTabPanelByIndex(TAB_PANEL_TYPE tab) const;
    void UpdateTab(TAB_PANEL_TYPE tab);
    void UpdateTipText(TAB_PANEL_TYPE tab, int32_t subTab);  // HeroPubTips.cpp
    void UpdateTipText(std::string tip);
    void ActiveBG(MENU_BG_TYPE type, bool shown) const;
    void ShowOnlyBG(MENU_BG_TYPE type) const;
    void BlockMenus(std::string_view reason) const;  // Empty opens them again.
    void SetCostumeNewMark() const;
    void ShowBarsOfTab();  // Some sub tabs want other goods.

    // While either holds, the hall's own controls do nothing.
    bool IsMiniPopupOn() const;
    bool IsEquipAndSaleModeOn() const;
    void ComputeEquipTapFilterMode() const;  // Lists the equipment anew, if it is being filtered.

    // --- The list and its selection (HeroPubList.cpp). A closed hall has no list.

    bool bNeedRefleshUnitList = false, isNeedReturnScrollPosition = false;

    UnitScrollList* UnitList() const;
    const Hero& SelectedUnit() const { return m_unit; }
    void SetSelectedUnit(Hero hero) { m_unit = std::move(hero); }  // Without drawing it.

    void UpdateList();
    void UpdateListState();
    void SetUnitListReflesh();  // When the hall is next on top.
    void SetUnitRefleshImmediately();

    void OnInfoSlot(UnitIconInfo& entry);
    void TakeHero(UnitIconInfo& entry);  // Selects and marks it; the tab is the caller's to draw.
    void OnForcedUnit(const QFUnitInstance* hero);
    void TapDefaultIcon();
    void ResetDefaultTapDelegate();
    void ResetDefaultTabAndFilterDelegate();
    void BaseFilter(UnitIconInfo& entry) const;
    void DefaultFilter_HeroPanel(UnitIconInfo& entry) const;
    static void DefaultFilter_PowerupPanel(UnitIconInfo& entry);

    // --- For the growth tab (HeroPubGrowth.cpp)

    bool bSkillPowerUpSwitchOn = true;  // Otherwise a skill's power-up is being cancelled.
    GrowthScrollMemory growthScroll;

    void ActiveSkillPowerUpSwitchObj(bool shown) const;
    void ActivePowerUpSortObj(bool shown) const;

    // Takes heroes who are about to be used up out of explorations, the village and the parties. True when they are
    // free now. Otherwise the callbacks run once the server has the new parties; if it refuses, the hall closes.
    static bool DestroyUnitExcludeParty(std::span<const Hero> units, std::function<void()> callbackAction,
                                        std::function<void(bool)> callbackAction2 = {}, bool actionValue = false);

private:
    using Heroes = InventoryList<QFUnitInstance>;

    ObjectPart Left() const;  // The list and the controls around it.
    HeroManageTabPanel* HeroTab() const;
    bool IsBusy() const { return IsMiniPopupOn() || IsEquipAndSaleModeOn(); }
    void UpdateOpenTab() const;

    void BuildTabs();
    void ShowListControls() const;
    void SetTopTabFlags() const;
    void RemindOfWornCards();
    void OnTabButton(TAB_PANEL_TYPE tab);
    void OnCloseButton();

    // --- HeroPubList.cpp

    void BuildList();
    void EndList();
    std::shared_ptr<Heroes> OwnHeroes();
    std::shared_ptr<Heroes> VisitedHeroes() const;
    void ReturnToScrollPosition();
    void KeepTabInCharge() const;
    void UpdateSortButton() const;
    void OnSortButton(int32_t sortType) const;
    void OnAddSlotButton();

    // --- HeroPubGrowth.cpp

    GrowthSubTabPanel* GrowthTab() const;  // The open sub tab; none outside the growth tab.
    bool TakesGrowthTaps() const;
    void BuildGrowthControls();
    void ShowGrowthControls(bool shown) const;
    void SetUnitSort(Heroes& heroes) const;
    void FilterForGrowth(Heroes& heroes) const;
    void ScrollForGrowth();
    bool IsOrderingMaterials() const;
    bool IsGrowthOrderDescending() const;
    void ShowSortDirection(bool descending) const;
    void SetHeroFilterUI() const;
    void OnSortButtonAtPowerUpTab();
    void SaveUnitFilterStateAndUpdateTab(bool filterOn) const;
    void OnSkillPowerUpUnitSwitchButton();

    TAB_PANEL_TYPE selectedTabIndex = TAB_PANEL_TYPE::NONE;
    std::array<Ref<AbstractTabPanel>, 4> tabPanelList;
    Ref<UnitScrollList> m_unitScrollList;
    Hero m_unit;
    std::string tip_;
    std::vector<Hero> target_units;            // Listed first.
    bool bNeedRepairGuide = false;             // The reminder has been shown in this opening.
    std::pair<int32_t, int64_t> growthChoice;  // The growth sub tab and its target's id, for which the list was made.
};

}  // namespace gh
