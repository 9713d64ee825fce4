/*
 * Shows the reward board of the third anniversary. Init gives the list the days from the static
 * table, Show draws one day, and RewardUI stamps the latest one and lets the popup know when the
 * effect is over.
 */
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/words/Says.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceUI.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

// A day tells the goods of the row whose rsc_id it is, and shows the picture and the amount of that whose img_id it is.
struct AttendanceAnniversary3rdUIItem : ScreenComponent<> {
    static const auto& Rows() { return Game::RSC().three_year_anniversary->list; }
    // Gives 0 while there is no record of this attendance.
    static int32_t Latest() {
        const auto* info = Game::attendanceDB().Find<SupportAnniversaryInfo3rd>();
        return info ? info->RewardIndex() : 0;
    }
    void Show(int32_t day);
};

// The days of the third anniversary.
class AttendanceAnniversary3rdUI : public AttendanceListUI<AttendanceAnniversary3rdUIItem> {
public:
    void Init() override;
    void RewardUI(std::span<const int32_t> steps) override;
};

const TemplateComponent<AttendanceAnniversary3rdUI> thirdAnniversaryBoard("AttendanceAnniversary3rdUI");

void AttendanceAnniversary3rdUIItem::Show(int32_t day) {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::ANNIVERSARY_3RD);
    SetText("05Number/Text_Num", std::to_string(day));
    // One day may need two rows, so the loop runs through the whole table. A row with rsc_id 3 and
    // img_id 4 gives day 3 its click, and day 4 its picture, amount and check mark.
    for (const ThreeYearAnniversaryInfo& row : Rows()) {
        const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
        if (row.rsc_id == day)
            BindClick("02Reward/RewardImage",
                      [type, rscId = row.reward_rsc_id] { GameUI::ToastItemSimpleSummary(type, rscId); });
        if (row.img_id != day) continue;
        GoodsPicture::On(Get("02Reward/RewardImage")).Show(type, row.reward_rsc_id);
        SetText("01RewardTitle/Text_title", QFGoodsTypeInstance::GetGoodsAmountDisplay(MUL_AMOUNT, row.reward_amount));
        Says::On(Get("02Reward/RewardImage"),
                 LocalizedText::Get("AttendanceDaily_Day", day) + ", " +
                     QFGoodsTypeInstance::GetCountedName(type, row.reward_amount, row.reward_rsc_id));
        // The check mark follows the row's own flag. The glow waits until nothing is left to
        // claim, and then goes to the latest day alone.
        Get<AttendanceStamp>("Check").Show(row.rewarded, isClaimed && day == Latest());
    }
}

void AttendanceAnniversary3rdUI::Init() {
    std::vector<int32_t> days;
    // The days are also the keys by which Stamp finds a row again, so both must use rsc_id.
    for (const ThreeYearAnniversaryInfo& row : AttendanceAnniversary3rdUIItem::Rows()) days.push_back(row.rsc_id);
    Rewards().Show(std::move(days));
}

void AttendanceAnniversary3rdUI::RewardUI(std::span<const int32_t>) {
    // The steps matter only to the board for time in the game. If no row is found for the day,
    // nothing is stamped, but the popup still hears of the end.
    Stamp(AttendanceAnniversary3rdUIItem::Latest());
    RewardUIEnd(AttendanceStamp::kSeconds);
}

}  // namespace
}  // namespace gh
