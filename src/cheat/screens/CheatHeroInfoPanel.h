#pragma once

#include <memory>

#include "features/heroes/screens/sheet/StatSheet.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFUnitInstance;

// A hero's level and stats by where they come from: its own, what its gear and all else outside battle add, and what
// the battle does.
class CheatHeroInfoPanel : public AbstractTabPanel {
public:
    void SetUnit(std::shared_ptr<QFUnitInstance> hero) {
        SelectedUnit = std::move(hero);
    }  // Seen from the next update.

    void open() override;
    void update() override;
    void destroy() override;

private:
    std::shared_ptr<QFUnitInstance> SelectedUnit;
    StatSheet stats_;
};

}  // namespace gh
