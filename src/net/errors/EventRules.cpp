// Attendance, events and other rewards that the player collects.

#include <cstdint>

#include "features/collection/requests/CollectHeroRequests.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/events/requests/AttendanceRequests.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "features/guides/requests/QFReqGameGuideRewardState.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"

namespace gh::ServerErrors {
namespace {

// Fills the rule tables for requests that collect rewards: each request name and failure code gets
// steps such as a toast, a dialog, a fresh state request or the closing of a popup. AddEventRules
// is the way in; it writes the lost-reply rules itself and hands the other tables to the three
// helpers. The steps are only put together here and run when an error is handled. Many refusals
// lead to a request for the matching state, so that the screen follows the server again.
void AddAttendance(RuleTable& requests) {
    const Step rebuildBoard = Call(&CombineAttendancePopupState::SetUI);
    const Step closeBoard = Close(COMBINE_ATTENDANCE_POPUP_STATE);

    requests.For("QFReqEventDailyCheckReward").Always(Send<QFReqEventDailyCheckState>().OnSuccess(rebuildBoard));
    requests.For({"QFReqEventMaintainConnectAction", "QFReqEventMaintainConnectReward"})
        .Always(Send<QFReqEventMaintainConnectState>().OnSuccess(rebuildBoard));
    // The two reward codes differ in what is left to collect: the plain one redraws the board,
    // while the _ALL one closes it and shows a dialog as well.
    requests.For("QFReqSupportAnniversaryReward")
        .On(FAILURE_SUPPORT_ANNIVERSARY_REWARDED, Send<QFReqSupportAnniversaryState>().Then(rebuildBoard))
        .On(FAILURE_SUPPORT_ANNIVERSARY_REWARDED_ALL, Send<QFReqSupportAnniversaryState>().Then(closeBoard),
            ErrorDialog)
        .Otherwise(ErrorDialog);
    requests.For("QFReqSupportAnniversary3rdReward")
        .On(FAILURE_SUPPORT_ANNIVERSARY_3RD_REWARDED, Send<QFReqSupportAnniversary3rdState>().Then(rebuildBoard))
        .On(FAILURE_SUPPORT_ANNIVERSARY_3RD_REWARDED_ALL, Send<QFReqSupportAnniversary3rdState>().Then(closeBoard),
            ErrorDialog)
        .Otherwise(ErrorDialog);
    // Only today's repeated claim keeps the board open. Any other code asks for the state too, but
    // then closes the board and tells the player.
    requests.For("QFReqEventComebackReward")
        .On(FAILURE_EVENT_COMEBACK_ALREADY_REWARDED_TODAY, Send<QFReqEventComebackState>().Then(rebuildBoard))
        .Otherwise(Send<QFReqEventComebackState>().Then(closeBoard), ErrorDialog);
}

void AddCollections(RuleTable& requests, RuleTable& afterDialog) {
    const Step refresh = Send<QFReqEventCollectHeroState>();
    requests.For({"QFReqEventCollectHeroPeriodReward", "QFReqEventCollectHeroRegularReward"})
        .On(FAILURE_EVENT_COLLECT_HERO_ALREADY_REWARDED,
            Toast("UnitCollectError_FAILURE_EVENT_COLLECT_HERO_ALREADY_REWARDED"), refresh)
        .On(FAILURE_EVENT_COLLECT_HERO_NOT_COMPLETE, Toast("UnitCollectError_FAILURE_EVENT_COLLECT_HERO_NOT_COMPLETE"),
            refresh)
        .Otherwise(ErrorDialog);
    // The two codes with a toast refresh at once. Any other code shows the dialog first, and its
    // refresh comes from this table.
    afterDialog.For({"QFReqEventCollectHeroPeriodReward", "QFReqEventCollectHeroRegularReward"}).Always(refresh);
    // This is the request that the refresh step sends, so its own failure closes the popups
    // instead of asking once more.
    afterDialog.For("QFReqEventCollectHeroState")
        .Always(Close(UNIT_COLLECTION_POPUP_STATE, UNIT_COLLECTION_REWARD_POPUP_STATE));

    constexpr int32_t kNoRestart = 0;
    afterDialog.For("QFReqEventSummonMissionInstantCollect").Always(Send<QFReqEventSummonMissionState>(kNoRestart));
}

void AddRewards(RuleTable& requests) {
    requests.For("QFReqAchievementReward")
        .On(FAILURE_REWARD_ALREADY_REWARDED, DialogThen("msg_cannotConnect3", Logout))
        .Otherwise(Nothing);
    // The dialog belongs to every code; an already collected reward also fetches the guide's
    // state, and the popup closes only once that has succeeded.
    requests.For("QFReqGameGuideReward")
        .AlsoOn(FAILURE_REWARD_ALREADY_REWARDED,
                Send<QFReqGameGuideRewardState>().OnSuccess(Close(GAME_GUIDE_POPUP_STATE)))
        .Always(ErrorDialog);
    requests.For("QFReqExploreReward").On(FAILURE_EXPLORE_NOT_COMPLETED, Nothing).Otherwise(ErrorDialog);
}

}  // namespace

void AddEventRules(ErrorPolicy& policy) {
    // An unfinished exploration is passed over in silence here just as in AddRewards.
    policy.lostReplies.For("QFReqExploreReward")
        .On(FAILURE_EXPLORE_NOT_COMPLETED, Nothing)
        .Otherwise(LogInAgainAfterLostReply);
    policy.lostReplies.For("QFReqSupportAnniversaryReward").Always(LogInAgainAfterLostReply);
    AddAttendance(policy.requests);
    AddCollections(policy.requests, policy.afterDialog);
    AddRewards(policy.requests);
}

}  // namespace gh::ServerErrors
