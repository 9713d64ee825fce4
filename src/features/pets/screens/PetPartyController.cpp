#include "features/pets/screens/PetPartyController.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/ComponentKind.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetPartyItem.h"

namespace gh {

namespace {

const TemplateComponent<PetPartyController> registered("PetPartyController");

}  // namespace

void PetPartyController::SetPetList(QFPetFileInfo::PET_PARTY_SORT sort, const PartyDeck* party) {
    unitList = party ? party->GetUnitList() : std::vector<PartyDeck::Hero>{};
    itemList = Game::petManager().MyPetDB.GetOwnPetInstanceArray();
    std::ranges::stable_sort(itemList, {}, [sort](const auto& pet) {
        const auto rarity = static_cast<int32_t>(pet->Rarity());
        return sort == QFPetFileInfo::PET_PARTY_SORT::RARITY ? std::tuple(-rarity, -pet->LV(), pet->rsc_id)
                                                             : std::tuple(-pet->LV(), -rarity, pet->rsc_id);
    });
    scrollList().m_ItemCount = static_cast<int>(itemList.size());
    scrollList().ForcedStart();
    scrollList().UpdateList2();
}

void PetPartyController::SetPosition(int64_t petId) const {
    if (petId <= 0) return;
    const auto pet = std::ranges::find(itemList, petId, &QFPetInstance::id);
    ScrollToRow(pet == itemList.end() ? 0 : static_cast<int>(pet - itemList.begin()));
}

// No further than the list can rest.
void PetPartyController::ScrollToRow(int row) const {
    InfiniteScroll& list = scrollList();
    const float furthest = std::max(list.ItemTotalScale() - list.ContentSize().y, 0.f);
    list.SetScrollPosition2(std::min(list.ItemScale() * static_cast<float>(row), furthest));
}

void PetPartyController::OnPostSetupItems() {
    scrollList().onUpdateItem.Add(this, &PetPartyController::OnUpdateItem);
    scrollList().onClearItem.Add(this, [](GameObject& row) { row.Get<PetPartyItem>("").Clear(); });
    Object().GetComponentInParent<ScrollView>()->movement = ScrollMovement::Elastic;
    scrollList().UpdateScroll(false);
}

void PetPartyController::OnUpdateItem(int index, GameObject& row) {
    const bool exists = index >= 0 && index < std::ssize(itemList);
    row.SetActive(exists);
    if (exists) row.Get<PetPartyItem>("").UpdateItem(itemList[index], unitList);
}

}  // namespace gh
