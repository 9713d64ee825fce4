#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The event notices that the chat rolls over the screen.
struct QFReqNoticeEventList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqNoticeEventList::ReceivePacket"); }
};

}  // namespace gh
