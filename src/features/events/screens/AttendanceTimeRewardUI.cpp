#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/screens/AttendanceStamp.h"
#include "features/events/screens/AttendanceUI.h"
#include "ui/GameUI.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

// The rewards for time in the game.
class AttendanceTimeRewardUI : public AttendanceUI {
public:
    void Init() override;
    void SetUI() override;
    void RewardUI(std::span<const int32_t> steps) override;

private:
    AttendanceStamp& StampOf(int32_t step) const { return Get<AttendanceStamp>(std::to_string(step) + "/Get"); }
};

const TemplateComponent<AttendanceTimeRewardUI> timeRewardBoard("AttendanceTimeRewardUI");

void AttendanceTimeRewardUI::Init() {
    constexpr int32_t kMinute = 60;
    for (const TimeBonusReward& row : Game::RSC().time_bonus_reward_info->list) {
        const ObjectPart frame(Get(std::to_string(row.time_bonus_id)));
        const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
        frame.SetTextById("Text_title", Format("TimeRewardFrameUI_RewarText_{0}", row.time_bonus_id));
        frame.SetTextById("Timeleft/Text_Timeleft", "TimeRewardFrameUI_LeftTime", row.bonus_time / kMinute);
        frame.SetText("Number/Text_Num", std::to_string(row.time_bonus_id));
        frame.Get<GoodsLine>("Reward").Show(type, row.reward_amount, row.reward_rsc_id);
    }
}

void AttendanceTimeRewardUI::SetUI() {
    const auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    if (!rewards) return;
    for (const TimeRewardBonusData& step : rewards->Steps())
        StampOf(step.time_bonus_id).Show(step.currentRewardState == TimeRewardBonusData::TIME_REWARD_STATE::REWARDED);
}

void AttendanceTimeRewardUI::RewardUI(std::span<const int32_t> steps) {
    constexpr float kPause = 0.4f;
    float seconds = 0;
    for (const int32_t step : steps) {
        StampOf(step).Stamp(seconds);
        seconds += kPause;
    }
    RewardUIEnd(seconds);
}

}  // namespace
}  // namespace gh
