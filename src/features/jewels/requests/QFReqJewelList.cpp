#include "features/jewels/requests/QFReqJewelList.h"

#include "features/items/GearReplies.h"
#include "features/jewels/JewelManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

void QFReqJewelList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqJewelList(json, netResult);
    GearReplies::TellListChanged();
}

void QFReqJewelList::ReqJewelList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__jewel_list_array(json["jewel_list"], JewelManager::GetJewelDic(UserStat::MyStat().Userid));
}

}  // namespace gh
