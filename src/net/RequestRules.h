#pragma once

#include <algorithm>
#include <string_view>

// The few requests that the protocol treats apart from the rest.
namespace gh::RequestRules {

// Sent before there is a player: its envelope names no user and no server.
constexpr bool IsPreLogin(std::string_view api) {
    constexpr std::string_view kApis[] = {"QFReqCheckVersion",        "QFReqCheckAmbrel",     "QFReqGetRscVersion",
                                          "QFReqCombineVersion",      "QFReqLogin",           "QFReqCheckCountry",
                                          "QFReqVaneGuestExistCheck", "QFReqInspectStateInfo"};
    return std::ranges::count(kApis, api) > 0;
}

// A blocked player is refused the login, and so has no session in which to ask why.
constexpr bool NeedsSession(std::string_view api) {
    return !IsPreLogin(api) && api != "QFReqWriteClientLog" && api != "QFReqBlockAccountInfo";
}

// Only its sender can go on from its reply, so the sender hears of a refusal only when there is no second try.
constexpr bool IsOfBattle(std::string_view api) {
    return api.starts_with("QFReqBattle");
}

// The requests that tell an outdated client what to do must work whatever its version.
constexpr bool NeedsSameVersion(std::string_view api) {
    constexpr std::string_view kExempt[] = {"QFReqCheckVersion", "QFReqCheckAmbrel", "QFReqCheckCountry",
                                            "QFReqCombineVersion"};
    return std::ranges::count(kExempt, api) == 0;
}

}  // namespace gh::RequestRules
