/*
 * Stores the number of entries under beginner_pack_progress as the beginner panel's count. The
 * work sits in a static function, so it needs no request object to run on a block of JSON.
 */
#pragma once

#include "engine/base/Pending.h"
#include "features/guides/screens/SupportBeginnerPanel.h"
#include "net/IProtocol.h"

namespace gh {

// Which beginner's packs the player has taken.
struct QFReqSupportBeginnerPackState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSupportBeginnerPackState(json, netResult); }
    static void ReqSupportBeginnerPackState(JSONRef json, QFNetResult&) {
        SupportBeginnerPanel::pack_server_count = json["beginner_pack_progress"].Count();
        Pending("QFReqSupportBeginnerPackState::ReqSupportBeginnerPackState");
    }
};

}  // namespace gh
