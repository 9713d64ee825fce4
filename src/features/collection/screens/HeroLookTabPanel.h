#pragma once

#include <memory>

#include "features/heroes/screens/sheet/HeroModel.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class QFUnitInstance;

// The page of the hero book that shows what a hero looks like and is able to do.
class HeroLookTabPanel : public AbstractTabPanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void update() override;

    std::shared_ptr<QFUnitInstance> SelectedUnit() const;  // The book's; may be none.

private:
    void ShowHero(const QFUnitInstance& hero) const;
    void ShowModel();

    HeroModel model_;
};

}  // namespace gh
