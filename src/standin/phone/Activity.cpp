/*
 * Answers the game's calls to the main Java activity, the keyboard and the web view. Fixed facts
 * are registered with Return, while On and Do run a handler at each call and so see the current
 * state. What one call sets and another reads lives in small shared values owned by the handlers
 * themselves, not in the phone's memory, so it is gone after the run.
 */
#include <filesystem>
#include <memory>
#include <string>
#include <utility>

#include "data/schema/ShopRows.h"
#include "engine/base/Folders.h"
#include "engine/device/Screen.h"
#include "engine/io/Files.h"
#include "engine/text/DateTime.h"
#include "engine/text/JSONObject.h"
#include "net/QFNetwork.h"
#include "platform/plugins/JavaNames.h"
#include "standin/StandInPhone.h"
#include "standin/phone/PhoneModules.h"

namespace gh::PhoneModules {
namespace {

constexpr std::string_view kActivity = AndroidCall::kActivity;

// A text that one call sets and others read.
std::shared_ptr<const std::string> Kept(StandInPhone& phone, std::string_view target, std::string_view setter) {
    // The setter's handler and whoever receives the returned pointer share this text, which
    // therefore outlives this function. It is empty until the setter is called, and each later
    // call replaces it.
    const auto text = std::make_shared<std::string>();
    phone.Do(target, setter, [text](auto& call) { *text = call.Text(0); });
    return text;
}

void AddZone(StandInPhone& phone, std::string_view setter, std::string_view offsetAt) {
    // The zone is looked up at each call, so a zone set later counts from then on. When ZoneOffset
    // yields nothing, the offset is 0. The moment is passed along because a zone's offset can
    // change with daylight saving.
    phone.On(kActivity, offsetAt, [zone = Kept(phone, kActivity, setter)](const AndroidCall& call) {
        return ZoneOffset(*zone, call.Argument<int64_t>(0)).value_or(0);
    });
}

int64_t FreeSpace(const std::filesystem::path& folder) {
    return static_cast<int64_t>(Files::FreeSpace(folder));
}

void AddStorage(StandInPhone& phone) {
    phone.On(kActivity, "GetInternalMemoryPath", [](auto&) { return Folders::Get().data.string(); });
    phone.On(kActivity, "getFreeSize", [](auto&) { return FreeSpace(Folders::Get().data); });
    phone.On(kActivity, "GetMemoryCapacity", [](auto& call) { return FreeSpace(call.Text(0)); });
    phone.On(kActivity, "IsExistDir", [](auto& call) {
        // With an error code the check does not throw: a path that cannot be examined counts as no
        // folder.
        std::error_code unreadable;
        return std::filesystem::is_directory(call.Text(0), unreadable);
    });
}

std::string SafeInsets() {
    // The names are bound by position, so their order must stay that of Screen::SafeInsets.
    const auto [top, left, bottom, right] = Screen::SafeInsets();
    return JSONObject::Object({{"top", top}, {"left", left}, {"bottom", bottom}, {"right", right}}).Print();
}

}  // namespace

void AddActivity(StandInPhone& phone) {
    phone.Return(kActivity, "getAppVersion", "1.0.0");
    // 80 MiB, or 83,886,080 bytes, as a 64-bit number.
    phone.Return(kActivity, "GetAppSize", int64_t{80} << 20);
    phone.Return(kActivity, "GetMarket", static_cast<int32_t>(InAppInfo::MarketType::Google));
    phone.Return(kActivity, "getDeviceName", "Stand-in phone");
    phone.Return(kActivity, "GetCountryCode", "US");
    phone.Return(kActivity, "GetISO639_2LanguageCode", "eng");
    phone.On(kActivity, "GetSafetyArea", [](auto&) { return SafeInsets(); });
    // Hands the coupon over once; the exchange leaves an empty text for the next call.
    phone.On(kActivity, "GetCouponString", [&phone](auto&) { return std::exchange(phone.coupon, {}); });
    phone.On(kActivity, "GetClipboard", [text = Kept(phone, kActivity, "SetClipboard")](auto&) { return *text; });
    phone.On(kActivity, "checkNetworkState", [&phone](auto&) {
        return static_cast<int32_t>(phone.isOnline ? NETWORK_STATE::WIFI : NETWORK_STATE::NOTREACHABLE);
    });
    AddZone(phone, "setServerTimeZone", "getTimeUtcToServer");
    AddZone(phone, "setLocalServerTimeZone", "getTimeUtcToLocalServer");
    AddStorage(phone);
}

// Nobody types on it: it is done at once, with the text that it was given.
void AddKeyboard(StandInPhone& phone) {
    phone.On(JavaNames::kKeyboard, "getText",
             [text = Kept(phone, JavaNames::kKeyboard, "open")](auto&) { return *text; });
    phone.Return(JavaNames::kKeyboard, "isDone", true);
}

void AddWebView(StandInPhone& phone) {
    const auto isOpen = std::make_shared<bool>(false);
    const auto open = [&phone, isOpen](const AndroidCall& call) {
        *isOpen = true;
        // Without a question mark, find returns npos and the whole address is shown; "page?id=5"
        // becomes "page".
        const std::string& address = call.Text(0);
        // The query may name the account.
        phone.ShowPage(address.substr(0, address.find('?')), [&phone, isOpen] {
            *isOpen = false;
            // The flag is cleared before this message, so a receiver that asks IsOpen in reply
            // already finds the view closed.
            phone.Answer({"GameUI", "QFWebViewClosed"}, "");
        });
    };
    // Both ways of opening share one handler, which reads just the address and ignores size and
    // parameters.
    phone.Do(JavaNames::kWebView, "OpenWithURLString", open);
    phone.Do(JavaNames::kWebView, "OpenWithURLStringAndSizeAndParam", open);
    phone.On(JavaNames::kWebView, "IsOpen", [isOpen](auto&) { return *isOpen; });
}

}  // namespace gh::PhoneModules
