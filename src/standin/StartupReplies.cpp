#include "net/ServerReturnCodes.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInRelease.h"
#include "standin/StandInReply.h"

// The way into the game leads to the stand-in content server, and to the account that the player had before.

namespace gh {
namespace {

StandInAccounts& Accounts(StandInExchange& exchange) {
    return exchange.state.Of<StandInAccounts>();
}

void NameContentServer(StandInExchange& exchange) {
    const auto& release = exchange.state.Of<StandInRelease>();
    if (release.staticDataVersion == 0) return;
    exchange.retdata.SetField("CDN_rsc_url", release.staticDataAddress);
    exchange.retdata.SetField("CDN_contents_root_url", release.contentAddress);
}

const StandInReply checkCountry("QFReqCheckCountry", [](StandInExchange& exchange) {
    if (exchange.state.Of<StandInRelease>().offersServers) exchange.retdata.SetField("interface", 0);
});

const StandInReply checkVersion("QFReqCheckVersion", NameContentServer);
const StandInReply combineVersion("QFReqCombineVersion", NameContentServer);

const StandInReply dataVersion("QFReqGetRscVersion", [](StandInExchange& exchange) {
    const int32_t version = exchange.state.Of<StandInRelease>().staticDataVersion;
    if (version == 0) return;
    exchange.retdata.SetField("version",
                              JSONObject::Array({JSONObject::Object({{"name", "version"}, {"ver", version}})}));
});

const StandInReply guestExists("QFReqVaneGuestExistCheck", [](StandInExchange& exchange) {
    exchange.retdata.SetField("guest_exist", Accounts(exchange).Knows(exchange.reqdata["guest_uid"].Int64()) ? 1 : 0);
});

const StandInReply login("QFReqLogin", [](StandInExchange& exchange) {
    const auto& account = Accounts(exchange).LogIn(exchange.reqdata["platform_uid"].Int64Or(0));
    if (JSONObject* user = exchange.retdata.GetField("user")) {
        user->SetField("user_id", account.user_id);
        user->SetField("nickname", account.nickname);
    }
});

const StandInReply nickname("QFReqNicknameSetting", [](StandInExchange& exchange) {
    const std::string& wish = exchange.reqdata["nickname"].Str();
    if (Accounts(exchange).IsNameTaken(wish)) {
        exchange.retcode = ServerReturnCodes::FAILURE_NICKNAME_SETTING_ALREADY_EXIST;
        return;
    }
    Accounts(exchange).Rename(wish);
    exchange.retdata.SetField("nickname", wish);
});

const StandInReply memberExists("QFReqVanePRZCheck", [](StandInExchange& exchange) {
    exchange.retdata.SetField("exist", Accounts(exchange).Knows(exchange.reqdata["candidate_uid"].Int64()) ? 1 : 0);
});

const StandInReply resetAccount("QFReqInitializeUser",
                                [](StandInExchange& exchange) { Accounts(exchange).Rename(""); });

const StandInReply promote("QFReqVanePRZRegist", [](StandInExchange& exchange) {
    const JSONRef asked = exchange.reqdata;
    Accounts(exchange).Promote(asked["guest_uid"].Int64(), asked["candidate_uid"].Int64(), asked["use_uid"].Int64());
});

}  // namespace
}  // namespace gh
