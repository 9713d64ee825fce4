/*
 * Builds the heroes and pets of parties that are only shown, from plain fields instead of the
 * player's own collection. Enemies of a wave are first turned into such fields with the help of
 * their table row. The built object is a snapshot: after a change to the fields, CreateUnit or
 * CreatePet has to run again.
 */
#include "features/parties/SimplePartySlot.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/DungeonRows.h"
#include "features/pets/QFPetInstance.h"
#include "features/social/RepresentInfo.h"

namespace gh {

SimplePartySlot SimplePartySlot::Of(const WaveUnit& enemy) {
    const Unit* row = UnitSys::GetRSC(enemy.rsc_id);
    // Positions count from 1, so position 3 gets the id -3: distinct within the wave and never
    // equal to a real hero's positive id. Without a table row, quality and costume stay 0.
    SimplePartySlot slot{.unit_id = -enemy.pos,
                         .unit_position = enemy.pos,
                         .unit_rsc_id = enemy.rsc_id,
                         .unit_quality = row ? row->quality : 0,
                         .unit_level = enemy.lv,
                         .unit_isBoss = enemy.size > 1,
                         .unit_costume_rsc_id = row ? row->costume_rsc_id : 0};
    slot.CreateUnit();
    // Only the built hero can tell whether he has an advance skill, so this follows CreateUnit,
    // which has set the flag from unit_awaken.
    if (slot.unit) slot.unit->isAdvanced = !std::holds_alternative<std::monostate>(slot.unit->GetAdvanceSkill(true));
    return slot;
}

std::vector<SimplePartySlot> SimplePartySlot::AllOf(std::span<const WaveUnit> enemies) {
    std::vector<SimplePartySlot> slots;
    std::ranges::transform(enemies, std::back_inserter(slots), Of);
    return slots;
}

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

// A null pet clears only the object; the kind and level stay, and a later CreatePet would build
// from them.
void SimplePetSlot::SetPet(std::shared_ptr<QFPetInstance> shown) {
    pet = std::move(shown);
    if (!pet) return;
    pet_rsc_id = pet->rsc_id;
    pet_lv = pet->LV();
}

}  // namespace gh
