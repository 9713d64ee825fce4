#pragma once

#include <memory>
#include <string>

#include "features/cards/QFCardInstance.h"
#include "ui/ScreenPart.h"

namespace gh {

class CardTabPanel;
class QFUnitInstance;

// One card, and what can be done with it, beside the hero hall's tab for cards. In spite of its name it is no popup.
class CardInfoPopupState : public ScreenComponent<> {
public:
    using Card = std::shared_ptr<QFCardInstance>;

    // Showing it again draws it anew. While cards are chosen, it only tells about one.
    void SelectedItem(CardTabPanel& owner, const Card& card, bool isOnlyInfo);
    void Hide();
    void GameLoop();  // Once a second.

    void Awake() override;

private:
    const QFUnitInstance* Hero() const;
    void UpdateUI();
    void UpdateTime() const;
    void UpdateButtons() const;
    std::string WhyNotEquipped() const;
    std::string WhyNotRepaired() const;

    void OnEquip() const;
    void PutOn() const;
    void TakeOff() const;
    void OnExtract() const;
    void OnRepair() const;
    void OnLock() const;
    void OnClose() const;

    Ref<CardTabPanel> parentTab;
    Card selectedCard;
    bool m_isOnlyInfo = false;
    QFCardInstance::CARD_STATE beforeState = QFCardInstance::CARD_STATE::NONE;  // Its time may run out meanwhile.
};

}  // namespace gh
