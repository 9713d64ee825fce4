#pragma once

#include <cstdint>
#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class QFPetInstance;

// One pet in the list of PetPartySelectPopupState.
class PetPartyItem : public ScreenComponent<> {
public:
    // For how long the pet cannot join the party that is being formed; only a secret dungeon asks for a rest.
    static int64_t SecretRestSeconds(const QFPetInstance& pet);

    void Show(const std::shared_ptr<QFPetInstance>& pet);
};

}  // namespace gh
