#include "features/pets/QFPetDB.h"

#include "engine/text/JSONObject.h"
#include "features/pets/QFPetInstance.h"

namespace gh {

void QFPetDB::SetJsonToData(JSONRef json, std::string_view key) {
    const JSONRef list = json[key];
    if (list.IsNull()) return;
    for (const JSONRef pet : list) SetJsonToQFPetInstance(pet);
    SetOwnPetAbility();
    SetOwnPetCombineTarget();
}

void QFPetDB::SetJsonToQFPetInstance(JSONRef json) {
    if (json.IsNull()) return;
    const auto pet = std::make_shared<QFPetInstance>();
    pet->SetJsonData(json);
    if (pet->id <= 0 || pet->rsc_id <= 0) return;

    if (const auto known = GetQFPetInstanceById(pet->id)) {
        known->SetLV(pet->LV());
        known->Exp = pet->Exp;
        known->SetExceedCount(pet->ExceedCount());
        known->secretDungeonCooltime = pet->secretDungeonCooltime;
    } else {
        m_dicPetInstance.Add(pet->id, pet);
    }
}

}  // namespace gh
