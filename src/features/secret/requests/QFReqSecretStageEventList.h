#pragma once

#include "engine/base/Pending.h"
#include "features/secret/SecretDB.h"
#include "net/IProtocol.h"

namespace gh {

// The secret dungeons of events.
struct QFReqSecretStageEventList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqSecretStageEventList::ReceivePacket");
        SecretDB::Instance().SetExist(SecretDB::SubDB::EventState);
    }
};

}  // namespace gh
