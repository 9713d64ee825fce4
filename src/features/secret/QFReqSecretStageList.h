#pragma once

#include "engine/base/Pending.h"
#include "features/secret/SecretDB.h"
#include "net/IProtocol.h"

namespace gh {

// The secret dungeons that the player and friends have found.
struct QFReqSecretStageList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqSecretStageList::ReceivePacket");
        SecretDB::Instance().SetExist(SecretDB::SubDB::State);
    }
};

}  // namespace gh
