#pragma once

#include "net/IProtocol.h"

namespace gh {

// The publisher's web events, what the chat tells of them, and the special rules of the arena. It asks again by itself.
struct QFReqCommonInfoNoti : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

private:
    static void ParserSub__notice_web_event(JSONRef json);
    static void ParserSub__common_notice_web_event(JSONRef notices);   // For this player.
    static void ParserSub__wannabe_notice_web_event(JSONRef notices);  // What this client tells the other players.
};

}  // namespace gh
