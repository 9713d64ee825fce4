/*
 * Files the costumes in the given JSON under the current player's user id.
 */
#include "battle/hero/QFReqCostumeList.h"

#include "app/Game.h"
#include "battle/hero/CostumeManager.h"
#include "player/UserStat.h"

namespace gh {

void QFReqCostumeList::ReqCostumeList(JSONRef json, QFNetResult&) {
    Game::costumeManager().SetJsonToData(json, UserStat::MyStat().Userid);
}

}  // namespace gh
