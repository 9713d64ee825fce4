#include <algorithm>
#include <string>
#include <vector>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceStamp.h"
#include "features/events/screens/AttendanceUI.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

// A stamp for each day. Some days have a bonus, which is a row and a cell of its own behind the last day.
class AttendanceDailyUI : public AttendanceUI {
public:
    void Init() override;
    void SetUI() override;
    void RewardUI(std::span<const int32_t> steps) override;

private:
    static const std::vector<DailyBonus>& Days() { return Game::RSC().daily_bonus->list; }
    static const DailyBonus* Latest();  // The last one that is claimed, or none.
    AttendanceStamp& StampOf(int32_t cell) const { return Get<AttendanceStamp>(std::to_string(cell) + "/Check"); }
};

const TemplateComponent<AttendanceDailyUI> dailyBoard("AttendanceDailyUI");

const DailyBonus* AttendanceDailyUI::Latest() {
    const auto* info = Game::attendanceDB().Find<EventDailyInfo>();
    const auto day = std::ranges::find(Days(), info ? info->RewardIndex() : 0, &DailyBonus::daily_bonus_id);
    return day == Days().end() ? nullptr : &*day;
}

void AttendanceDailyUI::Init() {
    for (const DailyBonus& day : Days()) {
        const ObjectPart cell(Get(std::to_string(day.ui_index)));
        const auto type = static_cast<QFGoodsType::Type>(day.reward_type);
        if (std::ranges::count(Days(), day.ui_index, &DailyBonus::ui_bonus_index) > 0) {
            cell.SetTextById("Text_Number", "AttendanceDaily_Bonus");
        } else {
            cell.SetTextById("Text_Number", "AttendanceDaily_Day", day.daily_bonus_id);
        }
        cell.Get<GoodsLine>("Reward").Show(type, day.reward_amount, day.ticket_rsc_id);
        cell.BindClick("Frame", [type, id = day.ticket_rsc_id] { GameUI::ToastItemSimpleSummary(type, id); });
    }
}

void AttendanceDailyUI::SetUI() {
    const DailyBonus* latest = Latest();
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::DAILY);
    for (const DailyBonus& day : Days()) StampOf(day.ui_index).Show(false);
    for (const DailyBonus& day : Days()) {
        if (!latest || day.ui_index > latest->ui_index) continue;
        const bool isLatest = isClaimed && &day == latest;
        StampOf(day.ui_index).Show(true, isLatest);
        if (day.ui_bonus_index > 0) StampOf(day.ui_bonus_index).Show(true, isLatest);
    }
}

void AttendanceDailyUI::RewardUI(std::span<const int32_t>) {
    constexpr float kSeconds = 1.3f, kUntilBonus = 0.7f;
    const DailyBonus* latest = Latest();
    if (latest) StampOf(latest->ui_index).Stamp();
    const bool hasBonus = latest && latest->ui_bonus_index > 0;
    if (hasBonus) StampOf(latest->ui_bonus_index).Stamp(kUntilBonus);
    RewardUIEnd(kSeconds + (hasBonus ? kUntilBonus : 0));
}

}  // namespace
}  // namespace gh
