#pragma once

#include <cstdint>

#include "ui/AbstractTabPanel.h"

namespace gh {

class GrowthSubTabPanel;

// The hero hall's growth tab: a column of buttons, and beside it the sub tab (GrowthSubTabPanel.h) that is open. The
// hall lists the heroes for that one.
class HeroPowerupTabPanel : public AbstractTabPanel {
public:
    using AbstractTabPanel::init;
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void hide() override;

    void UpdateSubTab(int32_t subTab);  // Opens it.
    GrowthSubTabPanel* CurrentSubTabPanel() const { return shown_; }

private:
    void OnSubTabButton(int32_t subTab);

    Ref<GrowthSubTabPanel> shown_;
};

}  // namespace gh
