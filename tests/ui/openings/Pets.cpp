#include "../SampleOpening.h"
#include "app/Game.h"
#include "data/schema/ShopRows.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/screens/PetEggBuyConfirmPopupState.h"
#include "features/pets/screens/PetEggHatchForcedPopupState.h"
#include "features/pets/screens/PetEggInfoPopupState.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/Offers.h"

namespace gh {
namespace {

void OpenHatchery() {
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH, 0);
}

const SampleOpening eggInfo(PetEggInfoPopupState::kId, [] {
    OpenHatchery();
    PetEggInfoPopupState::OnOpen(1);
});

const SampleOpening eggFinish(PetEggHatchForcedPopupState::kId, [] {
    OpenHatchery();
    PetEggHatchForcedPopupState::OnOpen(3);
});

const SampleOpening eggBought(PetEggBuyConfirmPopupState::kId, [] {
    for (const Shop& offer : Game::RSC().shop->list) {
        if (!offer.itemList.empty() && offer.Type() == QFGoodsType::Type::PET_TICKET)
            return PetEggBuyConfirmPopupState::OpenPopup(offer, false);
    }
});

const SampleOpening newPet(PetGetPopupState::kId, [] {
    const auto pet = QFPetInstance::OfKind(30002, 4);
    pet->id = 5002;
    PetGetPopupState::OnOpen(PetGetPopupState::PET_GET_STATE::EGG, pet);
});

}  // namespace
}  // namespace gh
