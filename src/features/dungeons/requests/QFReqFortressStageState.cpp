/*
 * Reads the sky castle's time windows from a server reply into the one shared SkyCastleData.
 * ReqFortressStageState hands the list to ReadSchedule, which resets the data, looks for the
 * window around the server's present time and then takes the next one. A reply without a schedule
 * leaves the former data in place, yet the State part is still marked as present. The timer
 * callback marks that same part as due for an update.
 */
#include "features/dungeons/requests/QFReqFortressStageState.h"

#include <algorithm>

#include "features/dungeons/SkyCastleDB.h"
#include "net/QFNetwork.h"
#include "net/RequestKind.h"
#include "net/replies/Reading.h"

namespace gh {

namespace {

const RegisteredRequest<QFReqFortressUpdateSchedule> fortressSchedule;

// A window counts only with all four fields; ReadSchedule skips any other and goes on to the next
// number.
bool IsComplete(JSONRef window) {
    return std::ranges::all_of(
        std::initializer_list<std::string_view>{"day_time_start", "day_time_finish", "fortress_type", "fortress_index"},
        [=](std::string_view field) { return !window[field].IsNull(); });
}

// Windows count from "1" without gaps. The one after the current window is the next, whatever its times.
void ReadSchedule(JSONRef windows) {
    SkyCastleData& castle = SkyCastleDB::Instance().data;
    castle.Clear();
    castle.SetDungeon();
    for (int number = 1; number <= windows.Count(); ++number) {
        const JSONRef window = windows[std::to_string(number)];
        if (window.IsNull()) return;
        if (!IsComplete(window)) continue;
        const int64_t start = CommonPacket::TimeStamp(window["day_time_start"]),
                      finish = CommonPacket::TimeStamp(window["day_time_finish"]);
        // The start of the first complete window, even if that one is already over.
        if (castle.start_time == 0) castle.start_time = start;
        // A set update_time means that an earlier turn found the current window. With windows
        // 100-200 and 200-300 at time 200, the first is current and the second gives
        // next_update_time 300.
        if (castle.update_time != 0) {
            castle.next_update_time = finish;
            castle.next_day_index = window["fortress_index"].Int32();
            return;
        }
        const int64_t now = QFNetwork::EstimatedCurrentServerTime();
        if (start > now || finish < now) continue;
        castle.State = window["fortress_type"].Enum<SkyCastleData::DungeonState>();
        castle.update_time = finish;
        castle.day_index = window["fortress_index"].Int32();
        castle.OpenAreas();
    }
}

}  // namespace

void QFReqFortressStageState::ReqFortressStageState(JSONRef json) {
    if (const JSONRef schedule = json["fortress_schedule"]; !schedule.IsNull())
        ReadSchedule(schedule["fortress_time_schedule"]);
    SkyCastleDB::Instance().SetExist(SkyCastleDB::SubDB::State);
}

void QFReqFortressStageState::RefreshCallBack_SkyCastleState(const RefreshInstanceManager::Timer& timer) {
    timer->EndAction();
    SkyCastleDB::Instance().SetNeedUpdate(SkyCastleDB::SubDB::State);
}

}  // namespace gh
