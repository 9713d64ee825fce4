#pragma once

#include <functional>
#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

class PartyDeck;

// Chooses a party's pet.
class PetPartySelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PET_PARTY_SELECT_POPUP_STATE;

    static void OnOpen(PartyDeck& deck, const std::function<void(int64_t petId)>& onClose) {
        Pending("PetPartySelectPopupState::OnOpen", &deck, onClose);
    }
};

inline const PopupClass<PetPartySelectPopupState> kPetPartySelectPopupClass;

}  // namespace gh
