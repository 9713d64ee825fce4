/*
 * Replaces the player's costumes with those of a reply.
 */
#include "features/costumes/requests/QFReqCostumeList.h"

#include "app/Game.h"
#include "features/costumes/CostumeManager.h"
#include "player/UserStat.h"

namespace gh {

void QFReqCostumeList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    if (!json.HasField("costume_list")) return;
    // Init empties the stores, so it must come before the list is read; the achievements are
    // checked last, against the new list.
    Game::costumeManager().Init();
    ReqCostumeList(json, netResult);
    Game::costumeManager().CheckCostumeCondition();
}

void QFReqCostumeList::ReqCostumeList(JSONRef json, QFNetResult&) {
    Game::costumeManager().SetJsonToData(json, UserStat::MyStat().Userid);
}

}  // namespace gh
