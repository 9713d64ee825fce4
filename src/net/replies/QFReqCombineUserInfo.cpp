/*
 * Passes two blocks of a combined reply, first the push settings and then the account times, to
 * the readers of their single requests. A block that is present also marks its request as
 * answered.
 */
#include "net/replies/QFReqCombineUserInfo.h"

#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "net/replies/StateBlocks.h"
#include "player/requests/QFReqPushSettingInfo.h"

namespace gh {

namespace {

constexpr StateBlock kBlocks[] = {
    InPlaceOf<QFReqPushSettingInfo>("req_push_setting_info", QFReqPushSettingInfo::ReqPushSettingInfo),
    InPlaceOf<QFReqAccountTimeInfo>("req_account_time_info", QFReqAccountTimeInfo::ReqAccountTimeInfo),
};

const RegisteredRequest<QFReqCombineUserInfo> registered;

}  // namespace

void QFReqCombineUserInfo::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kBlocks, json, netResult);
}

}  // namespace gh
