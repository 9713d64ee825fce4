#include "features/pets/requests/QFReqPetCombination.h"

#include <memory>

#include "app/Game.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetCombinePanel.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "net/QFNetResult.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

// Answers the rarity of the last one.
QFPetEnum::PET_RARITY UseUpCopies(JSONRef materials) {
    auto rarity = QFPetEnum::PET_RARITY::HIGH;
    for (const JSONRef id : materials) {
        const auto pet = Game::petManager().MyPetDB.GetQFPetInstanceById(id.Int64());
        if (!pet) continue;
        pet->SetExceedCount(pet->ExceedCount() - 1);
        rarity = pet->Rarity();
    }
    return rarity;
}

}  // namespace

void QFReqPetCombination::MakePacket(JSONObject& json, const std::vector<int64_t>& materials) {
    json.AddField("material_pet_id_list", materials);
}

// The display comes before the materials: it compares the new pet with the stored one.
void QFReqPetCombination::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFPetManager& pets = Game::petManager();
    const auto rarity = UseUpCopies(netResult.RequestJSONData()["reqdata"]["material_pet_id_list"]);
    if (const JSONRef made = json["pet_info"]; !made.IsNull()) {
        const auto pet = std::make_shared<QFPetInstance>();
        pet->SetJsonData(made);
        PetGetPopupState::OnOpen(PetGetPopupState::PET_GET_STATE::COMBINE, pet, rarity);
    }
    for (const JSONRef material : CommonPacket::Elements(json["pet_material_list"]))
        pets.MyPetDB.SetJsonToQFPetInstance(material);
    pets.MyPetDB.SetOwnPetAbility();
    pets.MyPetDB.SetOwnPetCombineTarget();
    pets.CombineDB.SetJsonToData(json);
    const auto& screen = Game::Popup<PetManagePopupState>();
    if (screen.IsOpen()) screen.PetCombine().CombineUpdate();
}

}  // namespace gh
