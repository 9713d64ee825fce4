#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Enters the heroes that the player has gained in the collection.
struct QFReqUnitCollectionSetting : IProtocol {
    static void MakePacket(JSONObject& json);  // Takes them out of UnitDB::newUnitSetForCollection.
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqUnitCollectionSetting::ReceivePacket"); }
};

}  // namespace gh
