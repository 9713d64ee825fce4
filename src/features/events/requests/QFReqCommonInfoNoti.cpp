#include "features/events/requests/QFReqCommonInfoNoti.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "features/events/CinnabarWebEvent.h"
#include "net/AskAgain.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"
#include "platform/CinnabarManager.h"

namespace gh {
namespace {

std::shared_ptr<ChatUserInfo> PlayerOf(JSONRef notice) {
    const JSONRef json = notice["user_info"];
    if (json.IsNull()) return nullptr;
    auto player = std::make_shared<ChatUserInfo>();
    player->SetByJSON(json);
    player->SetGuild(FromJSON<CommonChat::GuildUserData>(json["guild_guild_info"]));
    return player;
}

}  // namespace

void QFReqCommonInfoNoti::ReceivePacket(JSONRef json, QFNetResult&) {
    if (const JSONRef events = json["notice_web_event"]; !events.IsNull()) ParserSub__notice_web_event(events);
    CommonPacket::ParserSub__arena_rule_event(json["server_pvp_event"]);
    AskAgain::At<QFReqCommonInfoNoti>(
        RefreshInstanceManager::COMMON_INFO_NOTI,
        QFNetwork::EstimatedCurrentServerTime() + Game::RSC().general->common_info_noti_refresh_term);
}

void QFReqCommonInfoNoti::ParserSub__notice_web_event(JSONRef json) {
    ParserSub__common_notice_web_event(json["start"]);
    ParserSub__common_notice_web_event(json["process"]);
    ParserSub__wannabe_notice_web_event(json["wannabe"]);
    ParserSub__common_notice_web_event(json["rewardable"]);
    if (const JSONRef events = json["info"]; !events.IsNull()) {
        CinnabarWebEvent::SetByJson(events);
        if (const WebEventData* event = CinnabarWebEvent::QueryingEvent(); event && CinnabarManager::instance())
            CinnabarManager::OnShowCustomView(event->page_type);
    }
    CinnabarManager::SetEventBadge(CinnabarWebEvent::IsExistNewEvent());
}

void QFReqCommonInfoNoti::ParserSub__common_notice_web_event(JSONRef notices) {
    const QFMessenger* messenger = QFMessenger::Instance();
    if (!messenger) return;
    for (const JSONRef notice : CommonPacket::ElementsBeforeNull(notices)) {
        const std::string line = CinnabarEventNotifyChat::Line(notice["base_str"], notice["params"]);
        if (!line.empty()) messenger->Window().WebEventNotifyMsgProcess(line, PlayerOf(notice));
    }
}

void QFReqCommonInfoNoti::ParserSub__wannabe_notice_web_event(JSONRef notices) {
    for (const JSONRef notice : CommonPacket::ElementsBeforeNull(notices))
        QFChatUI::SendWebEventNotify(notice["base_str"], notice["params"]);
}

}  // namespace gh
