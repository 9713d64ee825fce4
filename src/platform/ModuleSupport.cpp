#include "platform/ModuleSupport.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/io/StoredPreferences.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "platform/LoginKeys.h"
#include "player/PlayerInfo.h"

namespace gh::ModuleSupport {

bool RequireNetwork(std::function<void()> retry) {
    if (QFNetwork::NetworkState() != NETWORK_STATE::NOTREACHABLE) return true;
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "txt_module_network_unreachable", "txt_confirm",
                                                     std::move(retry));
    return false;
}

std::string UserId() {
    return PlayerInfo::isGuestPlay ? StoredPreferences::GetString(LoginKeys::kGuestUid)
                                   : std::to_string(PlayerInfo::socialInfo.uid);
}

void DropAnswer(std::string_view receiver, std::string_view reason) {
    Log::Warning(Format("The phone's answer to {0} is dropped: {1}", receiver, reason));
}

std::optional<int32_t> CodeOf(std::string_view receiver, std::string_view answer) {
    const auto code = TryParseNumber<int32_t>(answer);
    if (!code) DropAnswer(receiver, "a code is no number");
    return code;
}

}  // namespace gh::ModuleSupport
