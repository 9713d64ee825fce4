/*
 * Shows the rewards for time spent in the game, one row for each step of the static table. Show
 * joins the fixed data of a step with the player's state from the bonus manager. RewardUI stamps
 * the steps just claimed one after another and then has the popup draw anew.
 */
#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/screens/AttendanceUI.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

struct TimeRewardFrameUI : ScreenComponent<> {
    void Show(int32_t step);
};

// The rewards for time in the game.
class AttendanceTimeRewardUI : public AttendanceListUI<TimeRewardFrameUI> {
public:
    void Init() override;
    void RewardUI(std::span<const int32_t> steps) override;
};

const TemplateComponent<AttendanceTimeRewardUI> timeRewardBoard("AttendanceTimeRewardUI");

void TimeRewardFrameUI::Show(int32_t step) {
    constexpr int32_t kMinute = 60;
    const auto& rows = Game::RSC().time_bonus_reward_info->list;
    // The step must be a time_bonus_id of this table; Init takes its steps from there.
    const TimeBonusReward& row = *std::ranges::find(rows, step, &TimeBonusReward::time_bonus_id);
    SetTextById("Text_title", Format("TimeRewardFrameUI_RewarText_{0}", step));
    // The time is divided in whole numbers, so 600 shows as 10 and 90 as 1.
    SetTextById("Timeleft/Text_Timeleft", "TimeRewardFrameUI_LeftTime", row.bonus_time / kMinute);
    SetText("Number/Text_Num", std::to_string(step));
    Get<GoodsLine>("Reward").Show(static_cast<QFGoodsType::Type>(row.reward_type), row.reward_amount,
                                  row.reward_rsc_id);
    auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    // Without a manager, or without a state for this step, the reward counts as not yet taken.
    const TimeRewardBonusData* state = rewards ? rewards->GetTimeBonusDataByBonusId(step) : nullptr;
    Get<AttendanceStamp>("Check").Show(state &&
                                       state->currentRewardState == TimeRewardBonusData::TIME_REWARD_STATE::REWARDED);
}

void AttendanceTimeRewardUI::Init() {
    std::vector<int32_t> steps;
    for (const TimeBonusReward& row : Game::RSC().time_bonus_reward_info->list) steps.push_back(row.time_bonus_id);
    Rewards().Show(std::move(steps));
}

void AttendanceTimeRewardUI::RewardUI(std::span<const int32_t> steps) {
    constexpr float kPause = 0.4f;
    float seconds = 0;
    // Three steps start their stamps at 0, 0.4 and 0.8 seconds, and the popup is told at 1.2. With
    // no steps there is no wait.
    for (const int32_t step : steps) {
        Stamp(step, seconds);
        seconds += kPause;
    }
    RewardUIEnd(seconds);
}

}  // namespace
}  // namespace gh
