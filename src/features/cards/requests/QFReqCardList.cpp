/*
 * Reads the player's cards into the card dictionary of the player's user id. ReceivePacket adds
 * the notice to the screens, and the static ReqCardList does the same reading without it.
 */
#include "features/cards/requests/QFReqCardList.h"

#include "features/cards/CardManager.h"
#include "features/items/GearReplies.h"
#include "features/items/ItemDB.h"
#include "net/replies/Gear.h"
#include "player/UserStat.h"

namespace gh {

void QFReqCardList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReqCardList(json, netResult);
    GearReplies::TellListChanged();
}

void QFReqCardList::ReqCardList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__card_list_array(json["card_list"], CardManager::GetCardDic(UserStat::MyStat().Userid));
    ItemDB::Instance().Load_NewItemSaveFile();
}

}  // namespace gh
