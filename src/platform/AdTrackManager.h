#pragma once

#include <cstdint>
#include <string_view>

#include "platform/IModuleManager.h"

namespace gh {

// Tells the ad-tracking service of a player's first steps and of purchases. The game's account there is the settings
// "adtrack-app" and "adtrack-key", its events "adtrack-tutorial", "adtrack-level3" and "adtrack-level10".
class AdTrackManager : public IModuleManager {
public:
    static void SendAdTrackPayment(std::string_view pid, int32_t quantity, std::string_view currencyCode, double price);
    static void SendAdTrackEventLevelUp();  // Only levels 3 and 10 are of interest.
    static void SendAdTrackTutorial();

    void startModule() override;

private:
    bool isInitialized = false;
};

}  // namespace gh
