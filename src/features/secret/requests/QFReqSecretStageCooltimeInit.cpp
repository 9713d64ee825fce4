#include "features/secret/requests/QFReqSecretStageCooltimeInit.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

void QFReqSecretStageCooltimeInit::ReceivePacket(JSONRef json, QFNetResult&) {
    for (const JSONRef rested : CommonPacket::Elements(json["cooltime_unit_list"])) {
        if (const auto hero = UnitManager::GetUnit(rested["unit_id"].Int64(), UserStat::MyStat().Userid))
            hero->secretDungeonCooltime = Util::StringToTimeStamp(rested["date_secret_cooltime"].Str());
    }
    for (const JSONRef pet : CommonPacket::Elements(json["cooltime_pet_list"]))
        Game::petManager().MyPetDB.SetJsonToQFPetInstance(pet);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
