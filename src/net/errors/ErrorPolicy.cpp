#include "net/errors/ErrorPolicy.h"

#include "app/Game.h"
#include "net/QFNetwork.h"
#include "net/errors/Steps.h"

namespace gh {
namespace {

// A rule may answer an error with a request that is refused in the same way. Without an end to that, the player would
// wait behind the input lock for as long as the server's trouble lasts.
constexpr int kMostErrorsInARow = 5;

bool IsPlaying() {
    return Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
}

// The second try may be refused just because the first was carried out: the hero is sold, the crystals are spent. Only
// a new login tells.
void LogInAgainAfterLostReply(ServerError error) {
    error.code = ServerReturnCodes::NETWORK_FAIL;
    ServerErrors::ErrorPolicy::Get().sessionEnds.Apply(error);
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
    const ServerError error{std::string(api), errCode, netPacket.server_id, netPacket.GetJsonDataObj(),
                            netPacket.errorsBefore};
    const auto& policy = ServerErrors::ErrorPolicy::Get();

    if (policy.sessionEnds.Apply(error)) return;
    if (error.errorsBefore >= kMostErrorsInARow) return ServerErrors::ErrorDialog(error);
    if (policy.anyRequest.Apply(error)) return;
    policy.staleCaches.Apply(error);
    if (policy.requests.Apply(error)) return;
    if (netPacket.isRetried && IsPlaying()) return LogInAgainAfterLostReply(error);
    policy.otherRequests.Apply(error);
}

}  // namespace gh
