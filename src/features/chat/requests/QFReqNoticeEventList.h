#pragma once

#include "net/IProtocol.h"

namespace gh {

// The operators' event notices, which roll over the screen at their times.
struct QFReqNoticeEventList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
