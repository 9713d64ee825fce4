#include "features/social/requests/QFReqVirtualBattleUpdate.h"

#include "features/social/VillageVisit.h"
#include "net/replies/SmallStates.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {

void QFReqVirtualBattleUpdate::MakePacket(JSONObject& json) {
    const bool accepts =
        UserDataManager::CommonData().GetGameSetting(UserCommonData::GAME_SETTING::ACCEPT_FRIENDLY_MATCH);
    json.AddField("flag_virtual_battle", accepts ? 1 : 0);
}

void QFReqVirtualBattleUpdate::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__virtual_battle(json["virtual_battle"]);
    if (!QFSocial::isHome) VillageVisit::SetUpMatchButton();
}

}  // namespace gh
