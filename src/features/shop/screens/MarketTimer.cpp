/*
 * Writes the time left until a market's next goods as hours, minutes and seconds. StartRemainTimer
 * writes it at once and then every second, and the derived timers supply the moment of renewal. At
 * zero the repetition ends until the timer is started again.
 */
#include "features/shop/screens/MarketTimer.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/MethodList.h"
#include "features/shop/BalckMarketInfoList.h"
#include "net/QFNetwork.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

const TemplateComponent<BlackMarketTimer> blackMarketTimer("BlackMarketTimer");
const TemplateComponent<PointMarketTimer> pointMarketTimer("PointMarketTimer");

constexpr std::string_view kTick = "UpdateRemainTimer";

}  // namespace

void MarketTimer::Methods(MethodList& method) {
    // InvokeRepeating and CancelInvoke go by this name, so it must stay the same in all three
    // places.
    method(kTick, &MarketTimer::UpdateRemainTimer);
}

void MarketTimer::StartRemainTimer() {
    // Ends an earlier repetition, or a second start would leave two running.
    CancelInvoke(kTick);
    InvokeRepeating(kTick, 1, 1);
    UpdateRemainTimer();
}

// The colour follows the minutes alone, as everybody is used to.
void MarketTimer::UpdateRemainTimer() {
    const int64_t seconds = std::max<int64_t>(RefreshTime() - QFNetwork::EstimatedCurrentServerTime(), 0);
    // 3665 seconds give 1 hour, 1 minute and 5 seconds, in red although an hour is left.
    const int64_t minutes = seconds / 60 % 60;
    ObjectPart(Object()).SetTextById("", "BlackMarketTimer_RemainTimeCount",
                                     seconds > 0 && minutes < 2 ? "[#ff0000]" : "[#ffffff]", seconds / 3600, minutes,
                                     seconds % 60);
    if (seconds == 0) CancelInvoke(kTick);
}

int64_t BlackMarketTimer::RefreshTime() const {
    return Game::balckMarketInfoList().REFRESH_TIME;
}

int64_t PointMarketTimer::RefreshTime() const {
    return Game::pointMarketInfoList().REFRESH_TIME(category);
}

}  // namespace gh
