/*
 * Sorts the player's pets and shows them as PetPartyItem rows. SetPetList sets up the whole list
 * anew: the party's heroes, the order, the decoration, the taps and the highlighted pet. First and
 * SetPosition work on the list that it left. A tap goes to the selection popup, whose redraw leads
 * back to SetPetList.
 */
#include "features/pets/screens/PetPartyController.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "features/parties/PartyDeck.h"
#include "features/pets/PetIcon.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetPartyItem.h"
#include "features/pets/screens/PetPartySelectPopupState.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {

namespace {

const TemplateComponent<PetPartyController> registered("PetPartyController");

void Highlight(const PetPartyController::Pet& pet) {
    // A pet that still has to rest gives a toast, and the highlighted pet stays as it was.
    if (PetPartyItem::SecretRestSeconds(*pet) > 0)
        return GameUI::ToastPopupMessegeWithTextID("PetPartyItem_CannotSelectBySecretCooltime");
    if (auto& popup = Game::Popup<PetPartySelectPopupState>(); popup.IsOpen()) popup.SetCurrentPetId(pet->id);
}

}  // namespace

void PetPartyController::SetPetList(QFPetFileInfo::PET_PARTY_SORT sort, const PartyDeck* party,
                                    const Pet& highlighted) {
    // The heroes are kept in a member because the decorator reads them through this when a row is
    // drawn, which may be after this call.
    unitList = party ? party->GetUnitList() : std::vector<PartyDeck::Hero>{};
    std::vector<Pet> pets = Game::petManager().MyPetDB.GetOwnPetInstanceArray();
    std::ranges::stable_sort(pets, {}, [sort](const Pet& pet) {
        // Negated values put the highest first. By rarity, a rarer pet of level 5 precedes a
        // commoner one of level 40; by level they swap. Then rsc_id decides, and full ties keep
        // their order.
        const auto rarity = static_cast<int32_t>(pet->Rarity());
        return sort == QFPetFileInfo::PET_PARTY_SORT::RARITY ? std::tuple(-rarity, -pet->LV(), pet->rsc_id)
                                                             : std::tuple(-pet->LV(), -rarity, pet->rsc_id);
    });
    auto& list = Records<PetPartyItem>("");
    list.Decorate([this](const PetPartyItem& row, const Pet& pet) {
        row.Get<PetIcon>("PetIcon").SetRelation(pet->IsRelationUnit(unitList));
    });
    for (const char* button : {"FrameBox", "FrameBox_Select"}) list.OnTap(button, Highlight);
    list.Select(highlighted);
    list.Show(std::move(pets));
}

PetPartyController::Pet PetPartyController::First() const {
    const std::vector<Pet>& pets = Records<PetPartyItem>("").All();
    return pets.empty() ? nullptr : pets.front();
}

void PetPartyController::SetPosition(const Pet& pet) const {
    Records<PetPartyItem>("").ScrollTo(pet);
}

}  // namespace gh
