#pragma once

#include <memory>
#include <vector>

#include "features/pets/QFPetFileInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

class PartyDeck;
class QFPetInstance;
class QFUnitInstance;

// The list of the player's pets from which a party gets one.
class PetPartyController : public ScreenComponent<> {
public:
    using Pet = std::shared_ptr<QFPetInstance>;

    void SetPetList(QFPetFileInfo::PET_PARTY_SORT sort, const PartyDeck* party, const Pet& highlighted);
    Pet First() const;                       // None without any.
    void SetPosition(const Pet& pet) const;  // Scrolls to that pet.

private:
    std::vector<std::shared_ptr<QFUnitInstance>> unitList;  // The party's heroes.
};

}  // namespace gh
