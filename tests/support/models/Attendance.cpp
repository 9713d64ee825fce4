/*
 * Tells when the comeback reward time ends and, for each kind of attendance the client has
 * information on, how far its rewards are claimed and whether one can be claimed now.
 */
#include "app/Game.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceKind.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/UserEventStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel dailyRewards("daily rewards", [] {
    auto told = JSONObject::Object({{"comeback ends", UserEventStat::MyEventStat().Reward_Time_Finish}});
    for (const AttendanceKind& kind : AttendanceKind::All()) {
        const AttendanceInfo* info = Game::attendanceDB().GetAttendanceInfoByType(kind.type);
        // A kind without information gets no field at all, which is different from one whose
        // claimed index is 0.
        if (info)
            told.AddField(kind.name, JSONObject::Object({{"claimed", info->RewardIndex()},
                                                         {"state", info->State()},
                                                         {"can claim", info->RewardState()}}));
    }
    return told;
});

}  // namespace
}  // namespace gh
