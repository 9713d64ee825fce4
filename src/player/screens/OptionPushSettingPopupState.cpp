#include "player/screens/OptionPushSettingPopupState.h"

#include "engine/device/DeviceClock.h"
#include "net/QFNetwork.h"

namespace gh {

int64_t OptionPushSettingPopupState::GetDiffTime(bool clientToServer) {
    constexpr int64_t kDay = DateTime::kSecondsPerDay;
    const int64_t serverAhead = QFNetwork::EstimatedCurrentServerDateTime() - DeviceClock::Now();
    const int64_t difference = clientToServer ? serverAhead : -serverAhead;
    return difference < -kDay || difference > kDay ? difference % kDay : difference;
}

}  // namespace gh
