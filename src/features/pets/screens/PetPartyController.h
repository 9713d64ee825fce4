#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/pets/QFPetFileInfo.h"
#include "ui/widgets/InfiniteScroll.h"

namespace gh {

class PartyDeck;
class QFPetInstance;
class QFUnitInstance;

// The list of the player's pets from which a party gets one.
class PetPartyController : public Component, public IInfiniteScrollInterface {
public:
    void SetPetList(QFPetFileInfo::PET_PARTY_SORT sort, const PartyDeck* party);  // And draws it.
    const QFPetInstance* First() const { return itemList.empty() ? nullptr : itemList.front().get(); }
    void SetPosition(int64_t petId) const;  // Scrolls to that pet.
    void ScrollToRow(int row) const;
    void End() const { scrollList().ClearList(); }

    void OnPostSetupItems() override;
    void OnUpdateItem(int index, GameObject& row) override;

private:
    InfiniteScroll& scrollList() const { return Get<InfiniteScroll>(""); }

    std::vector<std::shared_ptr<QFPetInstance>> itemList;
    std::vector<std::shared_ptr<QFUnitInstance>> unitList;  // The party's heroes.
};

}  // namespace gh
