#include "net/errors/ErrorPolicy.h"

#include "app/Game.h"
#include "net/QFNetwork.h"
#include "net/Refusals.h"
#include "net/errors/Steps.h"

namespace gh {
namespace {

bool IsPlaying() {
    return Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
}

}  // namespace

const ServerErrors::ErrorPolicy& ServerErrors::ErrorPolicy::Get() {
    static const ErrorPolicy instance = [] {
        ErrorPolicy policy;
        for (const auto add : {AddGeneralRules, AddAccountRules, AddEventRules, AddHeroRules, AddBattleRules,
                               AddArenaRules, AddPackageRules, AddGuildRules, AddGuildBattleRules})
            add(policy);
        return policy;
    }();
    return instance;
}

void QFNetwork::HandlerFromServerError(std::string_view api, int32_t errCode, JSONRef /*response*/,
                                       QFNetResult& netPacket) {
    if (errCode == ServerReturnCodes::SUCCESS) return;
    ServerError error{.api = std::string(api),
                      .code = errCode,
                      .server = netPacket.server_id,
                      .reqdata = netPacket.GetJsonDataObj(),
                      .deed = netPacket.deed,
                      .isRetried = netPacket.isRetried,
                      .request = netPacket.weak_from_this().lock()};
    const auto& policy = ServerErrors::ErrorPolicy::Get();

    if (policy.sessionEnds.Apply(error)) return;
    const bool isNew = Refusals::Instance().Note(netPacket);
    error.isTold = Refusals::Instance().IsTold(api);
    if (!isNew) return error.deed > 0 && !error.isTold ? ServerErrors::ErrorDialog(error) : void();
    if (!netPacket.isSecondTry && policy.secondTries.Apply(error)) return;
    const bool isSettled = policy.anyRequest.Apply(error);
    if (policy.battleEnds.Apply(error) || isSettled || netPacket.isAskedAgain) return;
    policy.staleCaches.Apply(error);
    if (error.isRetried && IsPlaying() && policy.lostReplies.Apply(error)) return;
    if (policy.requests.Apply(error)) return;
    if (error.isRetried && IsPlaying()) return ServerErrors::LogInAgainAfterLostReply(error);
    policy.otherRequests.Apply(error);
}

}  // namespace gh
