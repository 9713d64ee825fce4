#pragma once

#include "features/cards/QFCardInstance.h"

namespace gh {

class QFUnitInstance;

// A card can run out while its wearer is shown, and takes its stats and its skill with it. The hero may be none.
class CardWatch {
public:
    void Note(const QFUnitInstance* hero);
    bool HasChanged(const QFUnitInstance* hero) const;  // Since it was noted. Never for a hero without a card.
    void CatchUp(QFUnitInstance* hero);                 // Notes it, and has a wearer apply its awakened skills again.

private:
    QFCardInstance::CARD_STATE beforeState = QFCardInstance::CARD_STATE::NONE;
};

}  // namespace gh
