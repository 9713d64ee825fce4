#include "features/parties/PartySaving.h"

#include "features/parties/PartyDB.h"
#include "features/parties/requests/QFReqPartyListSetting.h"
#include "net/QFNetwork.h"

namespace gh {

QFNetResultPtr SaveChangedParties(std::function<void(bool isSaved)> then) {
    PartySet& parties = PartyDB::Instance().partySet;
    const auto request =
        QFNetwork::RequestPacket<QFReqPartyListSetting>(parties.GetChangedPartyListCompareToPreviousList());
    request->delSuccessCallback = [&parties, then = std::move(then)](QFNetResult& result) {
        result.isSucces ? parties.BackupToPreviousPartyList() : parties.RollBackToPreviousPartyList();
        if (then) then(result.isSucces);
    };
    return request;
}

}  // namespace gh
