#pragma once

#include <array>
#include <memory>

#include "features/equipment/RecommendItemManager.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class HeroPubUIPopupState;
class ItemMiniPopup;
class ItemScrollList;
class QFEquipmentInstance;
class QFUnitInstance;
class UnitScrollList;

// The hero hall's tab for one hero. Six panels show the sides of that hero, each made when it is first chosen. The sub
// tabs that share a panel are a family, whose further buttons unfold in the column beneath its first.
class HeroManageTabPanel : public AbstractTabPanel {
public:
    enum class SUB_TAB_PANEL_TYPE {
        NONE,
        INFO_PANEL,
        SKILL_PANEL,
        EQUIPMENT_PANEL,
        JEWEL_PANEL,
        RUNE_PANEL,
        CARD_PANEL,
        EQUIPMENT_SELL_PANEL,
        EQUIPMENT_EXTRACTION_PANEL,
        RUNE_SELL_PANEL,
        CARD_EXTRACTION_PANEL,
        MAX,
    };

    // The gear panels share these: one for a piece that the hero wears, one for an item of the list.
    Ref<ItemMiniPopup> equipedMiniPopup, itemMiniPopup;
    RecommendItemManager RecommendItem;

    using AbstractTabPanel::init;
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void GameLoop() override;
    void hide() override;
    void destroy() override;

    void UpdateSubTab(SUB_TAB_PANEL_TYPE tab);
    AbstractTabPanel* CurrentSubTabPanel() const { return PanelOf(selectedSubTabIndex); }
    ItemScrollList* GetItemList() const;  // Of equipment or jewels, while one of them is shown.

    // --- The hall's

    UnitScrollList* UnitList() const;
    const std::shared_ptr<QFUnitInstance>& SelectedUnit() const;

    // --- The mini popups

    bool IsMiniPopupOn() const;
    void SelectEquipByFitUnits(ItemMiniPopup& child, const std::shared_ptr<QFEquipmentInstance>& piece);
    static void CloseEquipByFitUnits(ItemMiniPopup& child, bool bControlToggle);
    void UpdateItemDB_ChangeStatus(QFElementSO* item) override;

    static void OnLockedRune();
    void Methods(MethodList& method) override;

private:
    static HeroPubUIPopupState& Hall();

    AbstractTabPanel* PanelOf(SUB_TAB_PANEL_TYPE tab) const;  // None before it is made.
    AbstractTabPanel& MakePanel(SUB_TAB_PANEL_TYPE tab);
    void OpenSubTab(SUB_TAB_PANEL_TYPE tab);
    void HideSubTab(SUB_TAB_PANEL_TYPE tab) const;
    void SetTabPosition(SUB_TAB_PANEL_TYPE tab) const;
    void OnSubTabButton(SUB_TAB_PANEL_TYPE tab);

    SUB_TAB_PANEL_TYPE selectedSubTabIndex = SUB_TAB_PANEL_TYPE::NONE;
    std::array<Ref<AbstractTabPanel>, 6> subTabPanelList;  // By family.
};

}  // namespace gh
