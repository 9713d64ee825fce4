#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceStamp.h"
#include "features/events/screens/AttendanceUI.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

// The days of the third anniversary. A row tells the goods of the day in its rsc_id, and which day shows its picture
// and its amount in its img_id.
class AttendanceAnniversary3rdUI : public AttendanceUI {
public:
    void Init() override;
    void SetUI() override;
    void RewardUI(std::span<const int32_t> steps) override;

private:
    static const auto& Days() { return Game::RSC().three_year_anniversary->list; }
    static int32_t Latest() {
        const auto* info = Game::attendanceDB().Find<SupportAnniversaryInfo3rd>();
        return info ? info->RewardIndex() : 0;
    }
    ObjectPart ItemOf(int32_t day) const { return ObjectPart(Get(Format("Item{0}", day))); }
    AttendanceStamp& StampOf(int32_t day) const { return ItemOf(day).Get<AttendanceStamp>("Check"); }
};

const TemplateComponent<AttendanceAnniversary3rdUI> thirdAnniversaryBoard("AttendanceAnniversary3rdUI");

void AttendanceAnniversary3rdUI::Init() {
    for (const ThreeYearAnniversaryInfo& day : Days()) {
        const auto type = static_cast<QFGoodsType::Type>(day.reward_type);
        ItemOf(day.rsc_id).SetText("05Number/Text_Num", std::to_string(day.rsc_id));
        ItemOf(day.rsc_id).BindClick("02Reward/RewardImage", [type, rscId = day.reward_rsc_id] {
            GameUI::ToastItemSimpleSummary(type, rscId);
        });
        const ObjectPart place = ItemOf(day.img_id);
        GoodsPicture::On(place.Get("02Reward/RewardImage")).Show(type, day.reward_rsc_id);
        place.SetText("01RewardTitle/Text_title",
                      QFGoodsTypeInstance::GetGoodsAmountDisplay(QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT,
                                                                 day.reward_amount));
    }
}

void AttendanceAnniversary3rdUI::SetUI() {
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::ANNIVERSARY_3RD);
    for (const ThreeYearAnniversaryInfo& day : Days())
        StampOf(day.img_id).Show(day.rewarded, isClaimed && day.img_id == Latest());
}

void AttendanceAnniversary3rdUI::RewardUI(std::span<const int32_t>) {
    if (Latest() > 0) StampOf(Latest()).Stamp();
    RewardUIEnd(AttendanceStamp::kSeconds);
}

}  // namespace
}  // namespace gh
