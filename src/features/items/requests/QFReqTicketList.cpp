#include "features/items/requests/QFReqTicketList.h"

#include "features/items/QFTicketManager.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqTicketList::ReqTicketList(JSONRef json, QFNetResult&) {
    QFTicketManager::RemoveAll();
    for (const JSONRef ticket : CommonPacket::Elements(json["ticket_list"])) {
        QFTicketManager::AddTicketByJSON(ticket["ticket_type"].Enum<QFGoodsType::Type>(), ticket);
    }
    ReadTargets(json);
}

void QFReqTicketList::ReadTargets(JSONRef json) {
    for (const JSONRef target : CommonPacket::Elements(json["ticket_target_info_list"]))
        QFTicketManager::SetUnitTicketInfo(target);
}

}  // namespace gh
