#include "features/pets/requests/QFReqPetBossSetting.h"

#include "app/Game.h"
#include "features/pets/QFPetManager.h"

namespace gh {

void QFReqPetBossSetting::MakePacket(JSONObject& json) {
    json.AddField("pet_id_list", Game::petManager().MyRepresentPet.GetCurrentRepresentPet());
}

void QFReqPetBossSetting::ReqReqPetBossSetting(JSONRef json, QFNetResult&) {
    Game::petManager().MyRepresentPet.SetJsonToData(json, "pet_boss_list");
}

}  // namespace gh
