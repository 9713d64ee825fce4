#pragma once

#include "net/IProtocol.h"

namespace gh {

// Records a tutorial as cleared, and brings what it gives the player.
struct QFReqTutorialAction : IProtocol {
    static void MakePacket(JSONObject& json, int32_t tutorialId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

private:
    static void ParserSub__tutorial_reward(JSONRef goods, int32_t tutorialId);
};

}  // namespace gh
