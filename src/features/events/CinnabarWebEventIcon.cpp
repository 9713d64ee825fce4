#include "features/events/CinnabarWebEventIcon.h"

#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "features/events/CinnabarWebEvent.h"
#include "features/events/requests/QFReqCommonInfoNoti.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/NoticeSideIcon.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/CinnabarManager.h"
#include "platform/DeviceInfo.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/QFWebView.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"
#include "ui/LanguageCode.h"

namespace gh {
namespace {

// By this the page knows the player.
std::string PageParameters() {
    const std::string info = QFServerManager::GetAdditionalInfoByServer();
    const JSONObject world = JSONObject::Parse(info);
    return JSONObject::Object(
               {{"appid", NativeBridgeInterface::getInstance().getBundleID()},
                {"uid", std::to_string(PlayerInfo::socialInfo.uid)},
                {"vid", DeviceInfo::vid},
                {"additionalInfo", info},
                {"server_id", world["server"].Str()},
                {"game_language", LanguageCode::ISO639_2_To_ISO639_1(UserDataManager::CommonData().currentLanguage())},
                {"company", "velmora"},
                {"did", DeviceInfo::did}})
        .Print();
}

}  // namespace

std::shared_ptr<WebEventData> CinnabarWebEventIcon::web_event() {
    const auto events = CinnabarWebEvent::GetEventData(CinnabarWebEvent::kAllPages);
    return events.empty() ? nullptr : events.front();
}

void CinnabarWebEventIcon::AskForNews() {
    QFNetwork::RequestPacketByUnLock<QFReqCommonInfoNoti>()->onAnswer = [] {
        if (const auto* icon = CinnabarWebEvent::EventIcon()) icon->SetBadge(web_event() && web_event()->reward_state);
    };
}

void CinnabarWebEventIcon::OnAdded() {
    BindInput("", &CinnabarWebEventIcon::OnButtonClicked);
    SetBadge(web_event() && web_event()->reward_state);
}

// The panel of the notices lies over its place.
void CinnabarWebEventIcon::UpdateByTimer() {
    constexpr int32_t kSoon = 600;
    const auto event = web_event();
    const auto* notices = VillageSideIconManager::Instance().IconOf<NoticeSideIcon>(IconType::Notice);
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const bool isOver = !event || event->end_time < now;
    Object().SetActive(!isOver && !(notices && notices->IsOpen()));
    if (isOver) return;
    const int64_t goal = event->start_time < now ? event->end_time : event->start_time;
    SetText("Text_InApp", Util::TimeStampToDDayTimeStringByLocalTime(goal - Util::TimeStampByTimeZone(), goal - now,
                                                                     true, kSoon, "[#f00000]"));
}

void CinnabarWebEventIcon::OnTap() {
    constexpr int32_t kWidth = 928, kHeight = 440;
    const auto event = web_event();
    if (!event || !event->IsProgressing()) {
        GameUI::ToastPopupMessegeWithTextID("CinnabarWebEventIcon_DoesntExistProgressedEvent");
        return AskForNews();
    }
    SetBadge(false);
    if (!event->cinnabar_url.empty())
        return QFWebView::Instance().OpenWithURLStringAndSizeAndParam(event->cinnabar_url, kWidth, kHeight,
                                                                      PageParameters());
    CinnabarManager::OnShowCustomView(event->page_type);  // Its address is still to come.
}

}  // namespace gh
