#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "ui/AbstractTabPanel.h"

namespace gh {

class GrowthSubTabPanel;
class QFUnitInstance;

// The hero hall's growth tab: a column of seven buttons, and beside it the sub tab (GrowthSubTab.h) that is open. The
// hall lists the heroes for that one.
class HeroPowerupTabPanel : public AbstractTabPanel {
public:
    using AbstractTabPanel::init;
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void hide() override;
    void destroy() override;

    void UpdateSubTab(int32_t subTab);  // Opens it. That of the skill power-up also anew, for its other mode.

    GrowthSubTabPanel* CurrentSubTabPanel() const { return PanelOf(selectedSubTabIndex); }
    // Of the sub tab, if it is the open one.
    std::shared_ptr<QFUnitInstance> GetTargetUnit(int32_t subTab) const;
    bool IsMaterialExist(int32_t subTab) const;

private:
    GrowthSubTabPanel* PanelOf(int32_t subTab) const;
    GrowthSubTabPanel& MakePanel(int32_t subTab);
    void OpenSubTab(int32_t subTab);
    void OnSubTabButton(int32_t subTab);

    int32_t selectedSubTabIndex = 0;
    std::array<Ref<GrowthSubTabPanel>, 7> subTabPanelList;
};

}  // namespace gh
