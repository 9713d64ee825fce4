#include "platform/AdTrackManager.h"

#include <array>
#include <charconv>
#include <string>
#include <utility>

#include "engine/base/PerRun.h"
#include "engine/io/Android.h"
#include "engine/io/Settings.h"
#include "engine/text/Parse.h"
#include "platform/plugins/JavaNames.h"
#include "player/UserStat.h"

namespace gh {
namespace {

struct Configuration {
    int32_t adTrack_appId = 0;
    std::string adTrack_key;
    int32_t adTrack_ev_tutorial = 0, adTrack_ev_lv3 = 0, adTrack_ev_lv10 = 0;
};

Configuration& Configured() {
    return PerRun<Configuration>();
}

int32_t NumberSetting(std::string_view name, int32_t fallback) {
    return TryParseNumber<int32_t>(Settings::Get(name)).value_or(fallback);
}

AndroidObject Service() {
    return Android::Class(JavaNames::kAdTrack);
}

// Prices are kept in single precision. By way of their shortest text, 0.99 goes out as 0.99 and not as 0.9900000095.
double AsPrinted(double price) {
    std::array<char, 32> text;
    const auto printed = std::to_chars(text.data(), text.data() + text.size(), static_cast<float>(price));
    return TryParseNumber<double>({text.data(), printed.ptr}).value_or(0);
}

}  // namespace

void AdTrackManager::SendAdTrackPayment(std::string_view pid, int32_t quantity, std::string_view currencyCode,
                                        double price) {
    Service().Call("payment", pid, quantity, currencyCode, AsPrinted(price));
}

void AdTrackManager::SendAdTrackEventLevelUp() {
    const int32_t level = UserStat::MyStat().Level();
    if (level == 3) Service().Call("event", Configured().adTrack_ev_lv3);
    if (level == 10) Service().Call("event", Configured().adTrack_ev_lv10);
}

void AdTrackManager::SendAdTrackTutorial() {
    Service().Call("event", Configured().adTrack_ev_tutorial);
}

void AdTrackManager::startModule() {
    if (std::exchange(isInitialized, true)) return;
    Configured() = {.adTrack_appId = NumberSetting("adtrack-app", 1001),
                    .adTrack_key = Settings::Get("adtrack-key"),
                    .adTrack_ev_tutorial = NumberSetting("adtrack-tutorial", 10001),
                    .adTrack_ev_lv3 = NumberSetting("adtrack-level3", 10003),
                    .adTrack_ev_lv10 = NumberSetting("adtrack-level10", 10010)};
    Service().Call("start", Configured().adTrack_appId, Configured().adTrack_key);
}

}  // namespace gh
