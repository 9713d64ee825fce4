#include "features/summons/SummonPointGauge.h"

#include "engine/controls/ProgressBar.h"
#include "engine/text/Format.h"
#include "player/UserStat.h"
#include "ui/ScreenPart.h"

namespace gh {

void ShowSummonPointGauge(const ScreenPart& screen, int32_t points, int32_t added) {
    const float price = UserStat::Gacha_Unit_Advance_Point();
    const bool isShown = added > 0 && price > 0;  // The shop may not offer that summon.
    screen.SetActive("SummonPointGauge", isShown);
    if (!isShown) return;
    screen.SetText("SummonPointGauge/GaugeBar/Text_Exp",
                   Format("{0}[#5DFF00FF](+{1})[#FFFFFFFF]/{2}", points, added, static_cast<int32_t>(price)));
    // Not what the player has by now, as that counts the heroes who are still to be shown.
    screen.Get<ProgressBar>("SummonPointGauge/GaugeBar").value = static_cast<float>(points) / price;
}

}  // namespace gh
