#include "player/requests/QFReqBlockAccountInfo.h"

#include "player/PlayerInfo.h"
#include "player/screens/BlockAccountInfoPopupState.h"

namespace gh {

void QFReqBlockAccountInfo::ReqBlockAccountInfo(JSONRef json, QFNetResult&) {
    ReadReply(json["block_account_list"], PlayerInfo::blockInfoList);
    if (!PlayerInfo::blockInfoList.empty()) BlockAccountInfoPopupState::OpenPopup();
}

}  // namespace gh
