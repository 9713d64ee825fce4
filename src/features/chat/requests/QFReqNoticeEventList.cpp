#include "features/chat/requests/QFReqNoticeEventList.h"

#include "features/chat/QFMessenger.h"
#include "features/chat/ServerNotices.h"

namespace gh {

// The first one that is not for this client ends the list.
void QFReqNoticeEventList::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto notices = FromJSON<std::vector<SystemMessageStruct>>(json["notice_event_list"]);
    QFMessenger* messenger = QFMessenger::IfMade();
    if (!messenger) return;
    messenger->SetEventNoticeEmpty();
    for (const SystemMessageStruct& notice : notices) {
        if (!notice.IsForThisClient()) return;
        messenger->AddCampaignNotifyMessageList(notice);
    }
}

}  // namespace gh
