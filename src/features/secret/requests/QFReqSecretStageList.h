#pragma once

#include "engine/base/Pending.h"
#include "features/secret/SecretDB.h"
#include "net/IProtocol.h"

namespace gh {

// The secret dungeons that the player and friends have found.
struct QFReqSecretStageList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSecretStageList(json, netResult); }
    static void ReqSecretStageList(JSONRef, QFNetResult&) {
        Pending("QFReqSecretStageList::ReqSecretStageList");
        SecretDB::Instance().SetExist(SecretDB::SubDB::State);
    }
};

}  // namespace gh
