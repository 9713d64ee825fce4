/*
 * Shares out one combined reply among five readers, in the order of a constant table: parties,
 * collection, friends, received friend requests and secret stages. The readers do the storing;
 * this code just pairs them with their keys.
 */
#include "net/replies/QFReqCombineUserList.h"

#include "features/collection/requests/QFReqUnitCollectionList.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "net/replies/StateBlocks.h"

namespace gh {

namespace {

// Every entry names its request, so a block that was read is also reported to the start-up helper.
// A null or absent block does neither.
constexpr StateBlock kUserListBlocks[] = {
    InPlaceOf<QFReqPartyList>("req_party_list", QFReqPartyList::ReqPartyList),
    InPlaceOf<QFReqUnitCollectionList>("req_unit_collection_list", QFReqUnitCollectionList::ReqUnitCollectionList),
    InPlaceOf<QFReqFriendList>("req_friend_list", QFReqFriendList::ReqFriendList),
    InPlaceOf<QFReqFriendRequestRecvList>("req_friend_request_recv_list",
                                          QFReqFriendRequestRecvList::ReqFriendRequestRecvList),
    InPlaceOf<QFReqSecretStageList>("req_secret_stage_list", QFReqSecretStageList::ReqSecretStageList),
};

const RegisteredRequest<QFReqCombineUserList> registered;

}  // namespace

void QFReqCombineUserList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kUserListBlocks, json, netResult);
}

}  // namespace gh
