#include "features/pets/requests/QFReqPetList.h"

#include "app/Game.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetBossSetting.h"

namespace gh {

void QFReqPetList::ReqPetList(JSONRef json, QFNetResult& netResult) {
    Game::petManager().MyPetDB.SetJsonToData(json, "pet_list");
    QFReqPetBossSetting::ReqReqPetBossSetting(json, netResult);
}

}  // namespace gh
