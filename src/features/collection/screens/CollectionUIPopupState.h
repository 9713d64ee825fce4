#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class AbstractTabPanel;
class QFUnitInstance;
class UnitScrollList;
struct UnitIconInfo;

// The book of all heroes: one element at a time, with those dark whom the player has never had.
class CollectionUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::COLLECTION_UI_POPUP_STATE;
    static constexpr int32_t heroDiplayDefaultLv = 30;

    enum class TAB_PANEL_TYPE { FIRE = 1, WATER, WOOD, LIGHT, DARK };  // As Unit::AttributeType.
    enum class SUB_TAB_PANEL_TYPE { INFO_PANEL = 1, SKILL_PANEL };

    void Start() override;
    void End() override;

    const std::shared_ptr<QFUnitInstance>& SelectedUnit() const { return m_unit; }
    UnitScrollList& UnitList() const;
    AbstractTabPanel* CurrentSubTabPanel() const;  // None before the first is chosen.

private:
    void UpdateTab(TAB_PANEL_TYPE tab);
    void UpdateSubTab(SUB_TAB_PANEL_TYPE subTab);
    void UpdateList();
    void SetTopTabFlags() const;
    void OnInfoSlot(UnitIconInfo& entry);
    void BaseFilter(UnitIconInfo& entry) const;

    TAB_PANEL_TYPE selectedTabIndex{};
    SUB_TAB_PANEL_TYPE selectedSubTabIndex{};
    std::array<Ref<AbstractTabPanel>, 2> subTabPanelList;
    std::shared_ptr<QFUnitInstance> m_unit;
};

}  // namespace gh
