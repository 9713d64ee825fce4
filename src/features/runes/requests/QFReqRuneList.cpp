#include "features/runes/requests/QFReqRuneList.h"

#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "features/runes/RuneManager.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

void QFReqRuneList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqRuneList(json, netResult);
    GearReplies::TellListChanged();
}

void QFReqRuneList::ReqRuneList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__rune_list_array(json["rune_list"], RuneManager::GetRuneDic(UserStat::MyStat().Userid));
    ItemDB::Instance().Load_NewItemSaveFile();
}

}  // namespace gh
