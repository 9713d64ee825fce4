#pragma once

#include <memory>

#include "ui/AbstractTabPanel.h"

namespace gh {

class PartyPositionTabPanel;
class QFUnitInstance;
class UnitScrollList;

// A tab for the hero hall, on which the story's party is formed from the hall's list.
class TeamManageTabPanel : public AbstractTabPanel {
public:
    enum class SUB_TAB_PANEL_TYPE { None };

    using AbstractTabPanel::init;
    void init(PopupState& hall) override;
    void open() override;
    void update() override;
    void hide() override;

    UnitScrollList* UnitList() const;
    std::shared_ptr<QFUnitInstance> SelectedUnit() const;

private:
    Ref<PartyPositionTabPanel> partyPanel;
};

}  // namespace gh
