/*
 * Reads the messages, achievements, events and package states of one reply through a table that
 * mixes two kinds of entry. The first four are read even when their block is absent, the last
 * three are then skipped. No entry names a request, so nothing is reported to the start-up helper.
 */
#include "net/replies/QFReqCombineUserNoti.h"

#include "features/achievements/requests/QFReqAchievementState.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/packages/requests/PackageStates.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/replies/StateBlocks.h"

namespace gh {

namespace {

// Readers under Always get a null JSONRef when their key is absent and must accept it. A reply
// with req_message_list alone still calls the next three readers, but not the one for
// req_account_time_info.
constexpr StateBlock kUserNotiBlocks[] = {
    Always("req_message_list", QFReqMessageList::ReqMessageList),
    Always("req_achievement_state", QFReqAchievementState::ReqAchievementState),
    Always("req_fixed_event_state_info", QFReqFixedEventStateInfo::ReqFixedEventStateInfo),
    Always("req_shop_package_event_state", QFReqShopPackageEventState::Read),
    {"req_account_time_info", QFReqAccountTimeInfo::ReqAccountTimeInfo},
    {"req_internal_event_collect_hero_state", QFReqEventCollectHeroState::ReqEventCollectHeroState},
    {"req_internal_event_summon_mission_state", QFReqEventSummonMissionState::ReqEventSummonMissionState},
};

const RegisteredRequest<QFReqCombineUserNoti> registered;

}  // namespace

void QFReqCombineUserNoti::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kUserNotiBlocks, json, netResult);
}

}  // namespace gh
