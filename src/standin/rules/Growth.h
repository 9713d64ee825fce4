#pragma once

#include <cstdint>
#include <vector>

#include "standin/StandInReply.h"

// What the rules share in which heroes are used up.
namespace gh::StandIn {

struct LostGear {
    std::vector<int64_t> equipment, jewels;

    JSONObject Block() const;  // "delete_equipment_list" and "delete_jewel_list", for AnswerAll.
};

// The hero is gone, with all that it wears but its costume. Refused for a locked one, the player's representative, and
// one who wears something locked.
void UseUp(Player& player, int64_t heroId, LostGear& lost);

// The hero of a request, "original_unit_id", and the one who is used up for it, "material_unit_id". Refused unless they
// are two, and the hero is of the highest grade, as the material must be for all but enhancing.
struct GrowingPair {
    enum class Material { HighestGrade, AnyGrade };

    explicit GrowingPair(StandInExchange& exchange, Material wanted = Material::HighestGrade);

    OwnedHero& hero;
    const OwnedHero& material;

    LostGear UseUpMaterial(StandInExchange& exchange) const;  // Answers both ids.
};

}  // namespace gh::StandIn
