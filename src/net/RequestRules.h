#pragma once

#include <algorithm>
#include <string_view>

#include "net/OnlyAsks.h"
#include "net/RequestKind.h"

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

// Asked for again when it is refused. With arguments it is a screen's question: a search, a page, another player. The
// named ones open a screen.
inline bool StaysOpen(const RequestKind& question) {
    constexpr std::string_view kForScreens[] = {"QFReqGuildBattleRankStateGuild", "QFReqGuildMissionFinishList",
                                                "QFReqVanePRZCheck"};
    return OnlyAsks(question.name) && !question.needsArguments && NeedsSession(question.name) &&
           !IsOfBattle(question.name) && std::ranges::count(kForScreens, question.name) == 0;
}

// What the player fights with and changes on screens. An answer that comes by itself must not take that from him.
constexpr bool IsInHands(std::string_view api) {
    constexpr std::string_view kApis[] = {"QFReqCardList",      "QFReqClientSaveState", "QFReqCostumeList",
                                          "QFReqEquipmentList", "QFReqExploreState",    "QFReqJewelList",
                                          "QFReqPartyList",     "QFReqPetList",         "QFReqPushSettingInfo",
                                          "QFReqRuneList",      "QFReqUnitBossList",    "QFReqUnitList"};
    return std::ranges::count(kApis, api) > 0;
}

}  // namespace gh::RequestRules
