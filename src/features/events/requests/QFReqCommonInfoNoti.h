#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"
#include "net/replies/SmallStates.h"

namespace gh {

// The notices of web events and the special rules of the arena.
struct QFReqCommonInfoNoti : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override {
        Pending("QFReqCommonInfoNoti::ReceivePacket");
        CommonPacket::ParserSub__arena_rule_event(json["server_pvp_event"]);
    }
};

}  // namespace gh
