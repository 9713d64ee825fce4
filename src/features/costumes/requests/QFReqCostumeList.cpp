#include "features/costumes/requests/QFReqCostumeList.h"

#include "app/Game.h"
#include "features/costumes/CostumeManager.h"
#include "player/UserStat.h"

namespace gh {

void QFReqCostumeList::ReqCostumeList(JSONRef json, QFNetResult&) {
    Game::costumeManager().SetJsonToData(json, UserStat::MyStat().Userid);
}

}  // namespace gh
