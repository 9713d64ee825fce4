#pragma once

#include <memory>

#include "features/pets/QFPetEnum.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class QFPetInstance;

// Presents a pet that the player has just received.
class PetGetPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_GET_POPUP_STATE;

    enum class PET_GET_STATE { EGG, SHOP, MAIL, COMBINE };

    // The pet is the player's at once. The rarity is that of a combination's material.
    static void OnOpen(PET_GET_STATE state, const std::shared_ptr<QFPetInstance>& pet,
                       QFPetEnum::PET_RARITY rarity = QFPetEnum::PET_RARITY::HIGH);
};

}  // namespace gh
