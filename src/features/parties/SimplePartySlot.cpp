#include "features/parties/SimplePartySlot.h"

#include "features/pets/QFPetInstance.h"
#include "features/social/RepresentInfo.h"

namespace gh {

void SimplePartySlot::CreateUnit() {
    const RepresentInfo look{.unit_rsc_id = unit_rsc_id,
                             .unit_id = unit_id,
                             .powerup_lv = unit_powerup_level,
                             .quality_now = unit_quality,
                             .lv = unit_level,
                             .isAdvanced = unit_awaken,
                             .bless = unit_bless,
                             .bless_active = unit_bless_active,
                             .costume_rsc_id = unit_costume_rsc_id};
    unit = unit_rsc_id > 0 ? look.MakeUnit() : nullptr;
}

void SimplePetSlot::CreatePet() {
    pet = pet_rsc_id > 0 ? QFPetInstance::OfKind(pet_rsc_id, pet_lv) : nullptr;
    if (pet) pet->id = pet_rsc_id;  // One without an id would not be shown.
}

void SimplePetSlot::SetPet(std::shared_ptr<QFPetInstance> shown) {
    pet = std::move(shown);
    if (!pet) return;
    pet_rsc_id = pet->rsc_id;
    pet_lv = pet->LV();
}

}  // namespace gh
