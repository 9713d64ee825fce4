#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFRuneInstance;

// The hero hall's list of runes.
class RuneTabPanel : public AbstractTabPanel {
public:
    static int32_t GetFirstFilterOption(const QFRuneInstance& rune) {
        Pending("RuneTabPanel::GetFirstFilterOption", rune);
        return 0;
    }

    void update() override { Pending("RuneTabPanel::update"); }
    void UpdateItemList() { Pending("RuneTabPanel::UpdateItemList"); }
};

}  // namespace gh
