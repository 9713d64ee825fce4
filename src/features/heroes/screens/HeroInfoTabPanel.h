#pragma once

#include <memory>

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "features/heroes/screens/sheet/StatSheet.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class RuneFilterUnitSubPopup;
class UnitScrollList;

// The hero hall's page with the chosen hero's growth and stats, and what the player can do with the hero as a whole.
class HeroInfoTabPanel : public AbstractTabPanel {
public:
    using AbstractTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void update() override;
    void GameLoop() override;
    void hide() override;
    void destroy() override;

    std::shared_ptr<QFUnitInstance> SelectedUnit() const;  // May be none.
    UnitScrollList* UnitList() const;

    void SetSellBtnActive();  // Greys the button for a hero whom the player has reason to keep.

    // --- The view of the hero's figure, which lies over the page

    bool IsbActiveModelView() const;
    void CloseModelView();

private:
    void InitInfoList();
    void ForgetLostHero();
    void ShowHero(const std::shared_ptr<QFUnitInstance>& hero);
    void ShowClass(const QFUnitInstance& hero);
    void ShowControls(const QFUnitInstance& hero);
    void HideRuneFilter();

    void OnDetailButton();
    void OnRepresentButton();
    void OnLockButton();
    void OnSellButton();
    void AfterSale(const QFUnitInstance& sold);
    void OnReviewButton();
    void OnCostumeButton();
    void OnRuneButton();

    StatSheet stats_;
    HeroModel model_;
    CardWatch cardWatch_;
    Ref<RuneFilterUnitSubPopup> runeFilterUI;
};

}  // namespace gh
