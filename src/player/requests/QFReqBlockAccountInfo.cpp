/*
 * Replaces the stored block list with the one in the reply, and opens the popup only if that list
 * has entries.
 */
#include "player/requests/QFReqBlockAccountInfo.h"

#include "player/PlayerInfo.h"
#include "player/screens/BlockAccountInfoPopupState.h"

namespace gh {

void QFReqBlockAccountInfo::ReqBlockAccountInfo(JSONRef json, QFNetResult&) {
    PlayerInfo::blockInfoList = FromJSON<std::vector<BlockAccountInfo>>(json["block_account_list"]);
    if (!PlayerInfo::blockInfoList.empty()) BlockAccountInfoPopupState::OpenPopup();
}

}  // namespace gh
