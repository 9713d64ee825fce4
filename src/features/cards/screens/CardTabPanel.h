#pragma once

#include "features/heroes/screens/sheet/CardWatch.h"
#include "features/items/screens/GearTabPanel.h"

namespace gh {

class CardInfoPopupState;

// The hero hall's tab for cards: the one that the hero wears, those that nobody wears, and their extraction.
class CardTabPanel : public GearTabPanel {
public:
    enum class CARD_TAP_STATE { Normal, Extraction };

    CARD_TAP_STATE state = CARD_TAP_STATE::Normal;  // Read when it opens.

    CardTabPanel();

    using GearTabPanel::init;
    void init(AbstractTabPanel& owner) override;
    void open() override;
    void hide() override;
    void GameLoop() override;

    std::string FilterCaption() const override;
    void UpdateItemDB_MountItem(bool mounted, QFElementSO* item) override;

protected:
    const Choice* CurrentChoice() const override;
    void OnModeCancelButton() override;
    Listing ListGear() const override;
    void Mark(ItemIconInfo& entry) const override;
    void ShowSelection() override;
    void ShowRefused() override;
    void OpenFilter() override;

private:
    CardInfoPopupState& Info() const;
    void ShowWornCard();
    void UpdateTime() const;
    void OnEquipCardInfo();
    void OnExtraction();
    void SetCardFilter(bool on);

    CardWatch cardWatch_;
};

}  // namespace gh
