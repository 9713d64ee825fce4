#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class ItemScrollList;
class QFRuneInstance;

// The hero hall's list of runes.
class RuneTabPanel : public AbstractTabPanel {
public:
    enum class RuneTabState { Normal, Sell };

    RuneTabState state = RuneTabState::Normal;  // Read when it opens.

    static int32_t GetFirstFilterOption(const QFRuneInstance& rune) {
        Pending("RuneTabPanel::GetFirstFilterOption", rune);
        return 0;
    }

    void update() override { Pending("RuneTabPanel::update"); }
    ItemScrollList* GetItemList() const {
        Pending("RuneTabPanel::GetItemList");
        return nullptr;
    }
    void ClearFilterMode() { Pending("RuneTabPanel::ClearFilterMode"); }
    void DeselectItemList() { Pending("RuneTabPanel::DeselectItemList"); }
    void UpdateItemList() { Pending("RuneTabPanel::UpdateItemList"); }
};

}  // namespace gh
