#include "features/events/AttendanceIcon.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "features/events/screens/CombineAttendancePopupState.h"

namespace gh {

void AttendanceIcon::Awake() {
    BindClick("", [] { CombineAttendancePopupState::OnOpen(); });
    UpdateTime();
}

void AttendanceIcon::UpdateTime() const {
    SetActive("RewardEff", Game::attendanceDB().IsRewarable());
    const auto* rewards = Game::attendanceDB().Find<TimeRewardBonusDataManager>();
    const TimeRewardBonusData* step = rewards ? rewards->Running() : nullptr;
    SetActive("Text_Time", step != nullptr);
    if (step) SetText("Text_Time/Text", Util::GetRemainTimeUnderMinutes(static_cast<int32_t>(step->remainTime)));
}

}  // namespace gh
