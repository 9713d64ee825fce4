#include "net/replies/QFReqCombineUserList.h"

#include "features/collection/QFReqUnitCollectionList.h"
#include "features/parties/QFReqPartyList.h"
#include "features/secret/QFReqSecretStageList.h"
#include "features/social/QFReqFriendList.h"
#include "features/social/QFReqFriendRequestRecvList.h"
#include "net/replies/StateBlocks.h"

namespace gh {

namespace {

constexpr StateBlock kBlocks[] = {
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
    ReadStateBlocks(kBlocks, json, netResult);
}

}  // namespace gh
