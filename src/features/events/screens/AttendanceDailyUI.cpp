/*
 * Draws the daily attendance board, where a day may be followed by a bonus. Both are rows of one
 * table, and a day's ui_bonus_index names the ui_index of its bonus. Init puts the cells in order,
 * Show draws one of them, and RewardUI stamps the latest day and then its bonus.
 */
#include <algorithm>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceUI.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

struct AttendanceDailyItem : ScreenComponent<> {
    void Show(const DailyBonus* cell);
};

// A stamp for each day. Some days have a bonus, which is a row of its own and stands behind them.
class AttendanceDailyUI : public AttendanceListUI<AttendanceDailyItem> {
public:
    static const DailyBonus* Latest();                        // The last one that is claimed, or none.
    static const DailyBonus* DayOf(const DailyBonus& bonus);  // None for a day.

    void Init() override;
    void RewardUI(std::span<const int32_t> steps) override;

private:
    static const DailyBonus* Find(int32_t DailyBonus::* field, int32_t value);
};

const TemplateComponent<AttendanceDailyUI> dailyBoard("AttendanceDailyUI");

// Gives the first row whose field has this value. Zero and below mean that there is no link, so
// they find nothing even if a row holds such a value.
const DailyBonus* AttendanceDailyUI::Find(int32_t DailyBonus::* field, int32_t value) {
    const auto& rows = Game::RSC().daily_bonus->list;
    const auto row = std::ranges::find(rows, value, field);
    return value <= 0 || row == rows.end() ? nullptr : &*row;
}

const DailyBonus* AttendanceDailyUI::Latest() {
    const auto* info = Game::attendanceDB().Find<EventDailyInfo>();
    return Find(&DailyBonus::daily_bonus_id, info ? info->RewardIndex() : 0);
}

// Follows the link backwards: if a day has ui_bonus_index 8, the row with ui_index 8 is its bonus
// and leads back to that day. A row that no day names is a day itself.
const DailyBonus* AttendanceDailyUI::DayOf(const DailyBonus& bonus) {
    return Find(&DailyBonus::ui_bonus_index, bonus.ui_index);
}

void AttendanceDailyUI::Init() {
    std::vector<const DailyBonus*> cells;
    for (const DailyBonus& row : Game::RSC().daily_bonus->list) {
        // A bonus is passed over here and added right behind its day, wherever it stands in the
        // table.
        if (DayOf(row)) continue;
        cells.push_back(&row);
        if (const DailyBonus* bonus = Find(&DailyBonus::ui_index, row.ui_bonus_index)) cells.push_back(bonus);
    }
    // The cells are pointers into the static table, and Stamp later finds a row by the same
    // pointer.
    Rewards().Show(std::move(cells));
}

void AttendanceDailyItem::Show(const DailyBonus* cell) {
    const auto type = static_cast<QFGoodsType::Type>(cell->reward_type);
    const DailyBonus* dayOfBonus = AttendanceDailyUI::DayOf(*cell);
    // A bonus has no state of its own here: its check mark and glow follow the day it belongs to.
    const DailyBonus* day = dayOfBonus ? dayOfBonus : cell;
    SetActive("Bonus", dayOfBonus);
    if (dayOfBonus)
        SetTextById("Text_Number", "AttendanceDaily_Bonus");
    else
        SetTextById("Text_Number", "AttendanceDaily_Day", cell->daily_bonus_id);
    Get<GoodsLine>("Reward").Show(type, cell->reward_amount, cell->ticket_rsc_id);
    BindClick("Frame", [type, id = cell->ticket_rsc_id] { GameUI::ToastItemSimpleSummary(type, id); });

    const DailyBonus* latest = AttendanceDailyUI::Latest();
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::DAILY);
    // With the latest day at ui_index 5, the days up to 5 and their bonuses are checked. Both
    // pointers come from the same table, so equal addresses mean the same day.
    Get<AttendanceStamp>("Check").Show(latest && day->ui_index <= latest->ui_index, isClaimed && day == latest);
}

void AttendanceDailyUI::RewardUI(std::span<const int32_t>) {
    // With a bonus, its stamp starts at 0.7 seconds and settles at 1.5, and the popup draws anew
    // at 2.0. Without one, that comes at 1.3.
    constexpr float kSeconds = 1.3f, kUntilBonus = 0.7f;
    const DailyBonus* latest = Latest();
    const DailyBonus* bonus = latest ? Find(&DailyBonus::ui_index, latest->ui_bonus_index) : nullptr;
    if (latest) Stamp(latest);
    if (bonus) Stamp(bonus, kUntilBonus);
    RewardUIEnd(kSeconds + (bonus ? kUntilBonus : 0));
}

}  // namespace
}  // namespace gh
