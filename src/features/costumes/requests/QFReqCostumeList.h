#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's costumes.
struct QFReqCostumeList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;  // Forgets what the server does not tell.
    static void ReqCostumeList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
