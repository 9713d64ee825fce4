#pragma once

#include "net/IProtocol.h"

namespace gh {

// Which tutorials the player has cleared, and what they have given. The reply replaces all records.
struct QFReqTutorialState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTutorialState(json, netResult); }
    static void ReqTutorialState(JSONRef json, QFNetResult& netResult);

private:
    static void ParserSub__tutorial_progress(JSONRef progress);
    static void SetTutorialAutoClear();  // Of those that the player has outgrown.
};

}  // namespace gh
