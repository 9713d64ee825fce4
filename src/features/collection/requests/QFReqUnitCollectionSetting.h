#pragma once

#include "net/IProtocol.h"

namespace gh {

// Enters the heroes that the player has gained in the collection. CommonPacket::ReportUncollectedUnits sends it.
struct QFReqUnitCollectionSetting : IProtocol {
    static void MakePacket(JSONObject& json);  // Takes them out of UnitDB::newUnitSetForCollection.
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
