#include "features/parties/screens/RepeatButtons.h"

#include "battle/setup/BattleInfo.h"
#include "player/UserStat.h"

namespace gh {

void RepeatButtons::ShowPoints() const {
    const std::string points =
        Format("{0}/{1}", UserStat::MyStat().AutoPlayP(), UserStat::MyStat().AutoPlayPDefaultLimit);
    holder_.SetText("Auto_Button_on/Text_Count", points);
    holder_.SetText("Auto_Button_off/Text_Count", points);
}

// The clip of the "on" button plays for as long as that is shown.
void RepeatButtons::ShowRunning(bool isRunning) const {
    holder_.SetActive("Auto_Button_on", isRunning);
    holder_.SetActive("Auto_Button_off", !isRunning);
}

void RepeatButtons::ShowStart() const {
    UserStat& stat = UserStat::MyStat();
    ShowRunning(true);
    if (BattleInfo::Instance().AutoRepeatPlay() == BattleInfo::AutoRepeatPlayState::Active)
        stat.SetAutoPlayP(stat.AutoPlayP() - 1);
    ShowPoints();
}

}  // namespace gh
