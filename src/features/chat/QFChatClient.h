#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The socket to the chat server.
class QFChatClient {
public:
    static bool IsConnected() {
        Pending("QFChatClient::IsConnected");
        return false;
    }
};

}  // namespace gh
