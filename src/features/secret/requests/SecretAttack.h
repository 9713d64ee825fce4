#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

// Who attacks a secret dungeon. Without heroes, the party attacks again that the server has on record.
struct SecretAttack {
    std::vector<int64_t> heroes;
    int64_t pet = 0;
    bool isPetRelated = false;  // To one of the heroes.
    int32_t power = 0, powerWithPet = 0;
    JSONObject abilities;

    void Write(JSONObject& json) const {
        json.AddField("unit_id_list", heroes.empty() ? JSONObject::Array() : JSONObject(heroes));
        json.AddField("pet_id", pet);
        json.AddField("pet_relation", isPetRelated ? 1 : 0);
        json.AddField("power_1", power);
        json.AddField("power_2", powerWithPet);
        json.AddField("unit_check", abilities);
    }
};

}  // namespace gh
