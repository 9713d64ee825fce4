#include "player/requests/QFReqBlockAccountInfo.h"

#include "core/UtilTime.h"
#include "player/PlayerInfo.h"
#include "player/screens/BlockAccountInfoPopupState.h"

namespace gh {

void QFReqBlockAccountInfo::ReqBlockAccountInfo(JSONRef json, QFNetResult&) {
    PlayerInfo::blockInfoList.clear();
    for (const JSONRef block : json["block_account_list"]) {
        if (block.IsNull()) continue;
        PlayerInfo::blockInfoList.push_back({
            .block_type = block["block_type"].Enum<BlockAccountInfo::BLOCK_TYPE>(),
            .block_reason = block["block_reason"].Enum<BlockAccountInfo::BLOCK_REASON>(),
            .start_time = Util::StringToTimeStamp(block["start_date"].Str()),
            .end_time = Util::StringToTimeStamp(block["end_date"].Str()),
        });
    }
    if (!PlayerInfo::blockInfoList.empty()) BlockAccountInfoPopupState::OpenPopup();
}

}  // namespace gh
