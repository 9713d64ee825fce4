#pragma once

#include <cstdint>

#include "features/costumes/screens/CostumeButton.h"
#include "features/costumes/screens/CostumePager.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

class HeroPubUIPopupState;
class UnitScrollList;
struct UnitIconInfo;

// The hero hall's costume tab. It lists every hero who has costumes, also those whom the player lacks, and sells the
// costumes and puts them on.
class CostumeTapPanel : public AbstractTabPanel {
public:
    using AbstractTabPanel::init;
    void init(PopupState& owner) override;
    void open() override;
    void update() override;
    void GameLoop() override;
    void hide() override;
    void destroy() override;

    // Before the tab opens: it begins with the player's best hero of that kind, in that costume.
    void SetUnitAndCostumeRscId(const QFUnitInstance* hero, int32_t costumeRscId);
    UnitScrollList* UnitList() const;

private:
    HeroPubUIPopupState* Hall() const;

    // --- The heroes

    void SetCostumeUnitList(UnitScrollList& list);
    void FilterCostumeUnitList(UnitIconInfo& entry);
    void SetCostumeUnit(UnitIconInfo& entry);
    bool IsSelected(const QFUnitInstance& hero) const;
    void LeaveList();

    // --- The costume

    void NoteAsSeen();
    void ShowOffer();
    CostumeButton ChooseButton() const;  // None for a costume that is on sale.
    void ShowPrices(bool isOnSale);

    // --- Buying

    bool TellIfOwned() const;
    void OnBuyCostumePoint();
    void OnBuyCash();

    CostumePager pager_;
    bool m_isEvent = false;  // Some costume was on sale for a limited time at the last tick.
};

}  // namespace gh
