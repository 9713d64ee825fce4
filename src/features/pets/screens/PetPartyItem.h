#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "ui/ScreenPart.h"

namespace gh {

class QFPetInstance;
class QFUnitInstance;

// One pet in the list of PetPartySelectPopupState.
class PetPartyItem : public ScreenComponent<> {
public:
    // For how long the pet cannot join the party that is being formed; only a secret dungeon asks for a rest.
    static int64_t SecretRestSeconds(const QFPetInstance& pet);

    void UpdateItem(const std::shared_ptr<QFPetInstance>& pet, std::span<const std::shared_ptr<QFUnitInstance>> party);
    void Clear();

private:
    static void OnItemBtn(const QFPetInstance& pet);
};

}  // namespace gh
