#include "features/parties/requests/QFReqPartyList.h"

#include "features/parties/PartyDB.h"
#include "net/replies/Parties.h"

namespace gh {

void QFReqPartyList::ReqPartyList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__party_array(json["party"], false);
    LoadClientDeckAtFile();
    PartyDB::Instance().SetExist(PartyDB::SubDB::Base);
    PartyDB::Instance().NotifyViewObserver(PartyDB::SubDB::Base);
}

}  // namespace gh
