#include "features/pets/screens/PetGetPopupState.h"

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"

namespace gh {
namespace {

const PopupClass<PetGetPopupState> registered;

}  // namespace

void PetGetPopupState::OnOpen(PET_GET_STATE state, const std::shared_ptr<QFPetInstance>& pet,
                              QFPetEnum::PET_RARITY rarity) {
    if (!pet || pet->id <= 0) return;
    QFPetDB& pets = Game::petManager().MyPetDB;
    pets.SetQFPetInstanceToQFPetInstance(pet);
    pets.SetOwnPetAbility();
    pets.SetOwnPetCombineTarget();
    Pending("PetGetPopupState::OnOpen", state, rarity);
    Game::PushSubGameState(kId);
}

}  // namespace gh
