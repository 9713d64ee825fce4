#include "net/replies/QFReqCombineUserNoti.h"

#include "features/achievements/QFReqAchievementState.h"
#include "features/arena/QFReqAccountTimeInfo.h"
#include "features/events/QFReqEventCollectHeroState.h"
#include "features/events/QFReqEventSummonMissionState.h"
#include "features/events/QFReqFixedEventStateInfo.h"
#include "features/packages/QFReqShopPackageEventState.h"
#include "features/social/QFReqMessageList.h"
#include "net/replies/StateBlocks.h"

namespace gh {

namespace {

constexpr StateBlock kBlocks[] = {
    Always("req_message_list", QFReqMessageList::ReqMessageList),
    Always("req_achievement_state", QFReqAchievementState::ReqAchievementState),
    Always("req_fixed_event_state_info", QFReqFixedEventStateInfo::ReqFixedEventStateInfo),
    Always("req_shop_package_event_state", QFReqShopPackageEventState::ReqShopPackageEventState),
    {"req_account_time_info", QFReqAccountTimeInfo::ReqAccountTimeInfo},
    {"req_internal_event_collect_hero_state", QFReqEventCollectHeroState::ReqEventCollectHeroState},
    {"req_internal_event_summon_mission_state", QFReqEventSummonMissionState::ReqEventSummonMissionState},
};

const RegisteredRequest<QFReqCombineUserNoti> registered;

}  // namespace

void QFReqCombineUserNoti::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kBlocks, json, netResult);
}

}  // namespace gh
