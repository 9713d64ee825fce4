#pragma once

#include "features/heroes/screens/sheet/HeroModel.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// How players grade a hero, with its figure and its best review. From here the player grades it.
class UnitGradeTab : public AbstractTabPanel {
public:
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void hide() override;

private:
    const QFUnitInstance& Hero() const;
    void CreateUnitModel();
    void OnUnitGrade() const;

    HeroModel model_;
};

}  // namespace gh
