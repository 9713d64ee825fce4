#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Which tutorials the player has cleared. The reply replaces all records.
struct QFReqTutorialState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTutorialState(json, netResult); }
    static void ReqTutorialState(JSONRef json, QFNetResult& netResult);

private:
    static void ParserSub__tutorial_progress(JSONRef progress);
    static void SetTutorialAutoClear() { Pending("QFReqTutorialState::SetTutorialAutoClear"); }
    static void AttributeRewardItems(JSONRef) { Pending("QFReqTutorialState::AttributeRewardItems"); }
};

}  // namespace gh
