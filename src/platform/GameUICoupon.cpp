#include <string>

#include "app/Game.h"
#include "core/JSONObjectPool.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/Settings.h"
#include "engine/text/Parse.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/DeviceInfo.h"
#include "platform/ModuleBuilder.h"
#include "platform/NativeBridgeInterface.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"

namespace gh {
namespace {

constexpr int32_t kRedeemed = 100;

std::string CouponAddress() {
    return Settings::Get("coupon-server", "https://coupon.glimmerhold.invalid") + "/ci/coupon_page/version2/submit";
}

bool IsRedeemed(std::string_view replyText) {
    const auto reply = JSONObjectPool::New(replyText);
    const JSONRef code = (*reply)["code"];
    return code && TryParseNumber<int32_t>(code.Str()).value_or(code.Int32()) == kRedeemed;
}

// The gift comes by mail. Of a coupon that is refused the player hears nothing.
Routine WaitForRequest(HttpForm form) {
    const auto request = HttpRequest::PostForm(CouponAddress(), form);
    co_await Until([request] { return request.IsDone(); });
    if (!request.Error() && IsRedeemed(request.Text()) && Game::GameState == Game::PLAY_STATE)
        QFReqMessageList::Fetch();
}

}  // namespace

void GameUI::SendCoupon() {
    NativeInterface& phone = NativeBridgeInterface::getInstance();
    const std::string coupon = phone.GetCouponString();
    if (coupon.empty()) return;
    // On the builder, whose routines no scene load ends.
    ModuleBuilder::instance()->StartRoutine(WaitForRequest({
        {"lang", LanguageCode::GetSystemLanguageCode(LanguageCode::Kind::ISO639_1)},
        {"coupon", coupon},
        {"platform", "h"},
        {"h", std::to_string(PlayerInfo::socialInfo.uid)},
        {"k", ""},
        {"appid", phone.getBundleID()},
        {"did", std::to_string(DeviceInfo::did)},
        {"etc", QFServerManager::GetAdditionalInfoByServer()},
        {"dummy", std::to_string(QFNetwork::EstimatedCurrentServerTime())},
    }));
}

}  // namespace gh
