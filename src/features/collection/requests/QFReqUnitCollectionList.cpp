/*
 * Adds the kinds in the reply to two sets in GeneralData; nothing is removed, so earlier entries
 * stay and an id that comes twice changes nothing.
 */
#include "features/collection/requests/QFReqUnitCollectionList.h"

#include "data/GeneralData.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqUnitCollectionList::ReqUnitCollectionList(JSONRef json, QFNetResult&) {
    GeneralData& general = GeneralData::GetGeneralData();
    for (const JSONRef kind : CommonPacket::Elements(json["unit_collection"]))
        general.CollectedRscIDs.insert(kind.Int32());
    for (const JSONRef kind : CommonPacket::Elements(json["unit_master"])) general.MasteredRscIDs.insert(kind.Int32());
}

}  // namespace gh
