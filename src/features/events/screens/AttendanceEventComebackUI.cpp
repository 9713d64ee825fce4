#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/AttendanceRecords.h"
#include "features/events/screens/AttendanceStamp.h"
#include "features/events/screens/AttendanceUI.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

// The rewards of a player who has come back, up to two for each day.
class AttendanceEventComebackUI : public AttendanceUI {
public:
    void Init() override;
    void SetUI() override;
    void RewardUI(std::span<const int32_t> steps) override;

private:
    static int32_t Latest() {
        const auto* info = Game::attendanceDB().Find<EventComeBackInfo>();
        return info ? info->RewardIndex() : 0;
    }
    AttendanceStamp& StampOf(int32_t day) const { return Get<AttendanceStamp>(Format("Item{0}/Check", day)); }
};

const TemplateComponent<AttendanceEventComebackUI> comebackBoard("AttendanceEventComebackUI");

void AttendanceEventComebackUI::Init() {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    for (const auto& [day, row] : Game::RSC().reward_return_user->dic) {
        const ObjectPart item(Get(Format("Item{0}", day)));
        item.SetText("05Number/Text_Num", std::to_string(day));
        for (const auto& [slot, reward] : row.dic_reward) {
            const auto type = static_cast<QFGoodsType::Type>(reward.reward_type);
            item.SetText(Format("01RewardTitle/Text0{0}", slot),
                         QFGoodsTypeInstance::GetGoodsAmountDisplay(NAME_MUL_AMOUNT, reward.reward_amount, type,
                                                                    reward.reward_rsc_id));
            item.SetActive(Format("Icon{0}", slot), true);
            GoodsPicture::On(item.Get(Format("Icon{0}", slot))).Show(type, reward.reward_rsc_id);
        }
    }
}

void AttendanceEventComebackUI::SetUI() {
    const bool isClaimed = !Game::attendanceDB().IsRewardableByAttendanceType(ATTENDANCE_TYPE::EVENT_COME_BACK);
    for (const auto& [day, row] : Game::RSC().reward_return_user->dic)
        StampOf(day).Show(row.bGet, isClaimed && day == Latest());
}

void AttendanceEventComebackUI::RewardUI(std::span<const int32_t>) {
    if (Latest() > 0) StampOf(Latest()).Stamp();
    RewardUIEnd(AttendanceStamp::kSeconds);
}

}  // namespace
}  // namespace gh
