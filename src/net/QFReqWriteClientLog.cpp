#include "net/QFReqWriteClientLog.h"

#include <array>
#include <string_view>
#include <utility>

#include "platform/ActiveUserManager.h"
#include "platform/NativeBridgeInterface.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// In the order of CLIENT_LOG_TYPE.
constexpr std::array<std::string_view, 4> type_field_dic = {"CDN_VERIFICATION_FAILED", "CDN_DOWNLOAD_FAILED",
                                                            "MEMORY_STATUS", "ERROR_LOG"};

}  // namespace

void QFReqWriteClientLog::MakePacket(JSONObject& json, CLIENT_LOG_TYPE type, JSONObject content) {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    json.AddField("platform_uid", PlayerInfo::socialInfo.uid);
    json.AddField("user_id", UserStat::MyStat().Userid);
    json.AddField("did", ActiveUserManager::activeUser().getDID());
    json.AddField("app_id", phone.getBundleID());
    json.AddField("app_version", phone.getAppVersion());
    json.AddField("type", type_field_dic.at(static_cast<size_t>(type)));
    json.AddField("content", std::move(content));
}

}  // namespace gh
