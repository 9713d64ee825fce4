/*
 * Reads the server's notice list and gives the whole of it to the chat window, if there is one.
 */
#include "features/chat/requests/QFReqNoticeList.h"

#include "features/chat/QFChatUI.h"
#include "features/chat/ServerNotices.h"

namespace gh {

void QFReqNoticeList::ReceivePacket(JSONRef json, QFNetResult&) {
    const auto notices = FromJSON<std::vector<NoticeStruct>>(json["notice_list"]);
    if (QFChatUI* chat = QFChatUI::Instance()) chat->SetNotice(notices);
}

}  // namespace gh
