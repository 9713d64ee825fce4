/*
 * Tells the player's pets, the slots of the hatchery and the rates for combining pets, in three
 * models that all read from the one pet manager. The hatchery must be updated before its slots are
 * read; the other two take the data as it stands.
 */
#include "app/Game.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel pets("pets", [] {
    // The leaders share this object with the pets, whose keys are plain numbers and so cannot meet
    // this name.
    auto told = JSONObject::Object({{"leaders", Game::petManager().MyRepresentPet.GetCurrentRepresentPet()}});
    for (const auto& pet : Game::petManager().MyPetDB.GetOwnPetInstanceArray()) {
        told.AddField(std::to_string(pet->id), pet->GetJsonChatData()).AddField("spare", pet->ExceedCount());
    }
    return told;
});

// Slots are keyed by their index rather than by egg, so two eggs of the same kind give two
// entries.
const ClientModel hatchery("hatchery", [] {
    using enum QFPetHatch::HATCH_STATE;
    Game::petManager().MyHatchDB.Update();  // It looks at the clock once a second.
    auto told = JSONObject::Object();
    for (const QFPetHatch& slot : Game::petManager().MyHatchDB.GetHachArray()) {
        // Its end tells whether it has hatched, so that one which does so during a login is no difference.
        const auto state = slot.hatch_state == STATE_FINISHED ? STATE_HATCHING : slot.hatch_state;
        told.AddField(
            std::to_string(slot.hatching_index),
            JSONObject::Object({{"state", state}, {"egg", slot.pet_ticket_rsc_id}, {"end", slot.date_end_time}}));
    }
    return told;
});

const ClientModel combinations("pet combinations", [] {
    auto told = JSONObject::Object();
    // Rarities run from 1 up to but not including MAX: were MAX 5, this would tell 1 to 4.
    for (int32_t rarity = 1; rarity < static_cast<int32_t>(QFPetEnum::PET_RARITY::MAX); ++rarity) {
        const QFPetEnum::PET_RARITY kind{rarity};
        const QFPetCombineDB& rates = Game::petManager().CombineDB;
        // The pair holds the combine rate first and the accumulated one second.
        told.AddField(std::to_string(rarity), JSONObject::Array({rates.GetCombineRateByRarity(kind),
                                                                 rates.GetAccumulationCombineRateByRarity(kind)}));
    }
    return told;
});

}  // namespace
}  // namespace gh
