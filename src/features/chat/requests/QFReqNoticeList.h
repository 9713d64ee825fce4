#pragma once

#include "net/IProtocol.h"

namespace gh {

// The operators' notices at the top of the chat window.
struct QFReqNoticeList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
