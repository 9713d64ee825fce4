/*
 * Turns the server's list of maintenances into notices, one popup for each entry, or a general one
 * when the list is empty. The time left is measured against the estimated server clock, and the
 * popup's button logs the player out.
 */
#include "app/startup/QFReqInspectStateInfo.h"

#include <algorithm>
#include <string>
#include <utility>

#include "app/Game.h"
#include "core/UtilTime.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetwork.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqInspectStateInfo> registered;

constexpr int32_t kKindsOfMaintenance = 4;

std::string Describe(JSONRef maintenance) {
    const int32_t type = maintenance["inspect_type"].Int32();
    const int64_t end = Util::StringToTimeStamp(maintenance["inspect_finish"].Str());
    // A finish time already past counts as 0 seconds. With 3725 seconds left, the text below gets
    // 1 hour, 2 minutes and 5 seconds.
    const int64_t left = std::max<int64_t>(end - QFNetwork::EstimatedCurrentServerTime(), 0);
    // Types 0 to 3 have their own texts; any other, such as 4 or -1, falls back to the text of
    // type 0.
    const std::string key = Format("txt_inspect_{0}", type >= 0 && type < kKindsOfMaintenance ? type : 0);
    return TitleText::Get(key, left / 3600, left / 60 % 60, left % 60);
}

void Tell(std::string text) {
    NetworkErrorAlertPopupState::OpenPopup(TitleText::Get("txt_notice"), std::move(text), TitleText::Get("txt_confirm"),
                                           [] { Game::LogoutSeq(false, false); });
}

}  // namespace

void QFReqInspectStateInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef list = json["inspect_state_info"];
    // The server has just turned the player away, which must not go without a word.
    if (list.Count() == 0) return Tell(TitleText::Get("txt_inspect_unknown"));
    for (const JSONRef maintenance : list) Tell(Describe(maintenance));
}

}  // namespace gh
