#pragma once

#include "net/IProtocol.h"
#include "net/QFServerManager.h"

namespace gh {

// Has a server renew the session, before a request that it refused is sent again.
struct QFReqUpdateCheckSession : IProtocol {
    static void MakePacket(JSONObject& json, SERVER_TYPE server) {
        json.AddField("req_server_id", QFServerManager::ConvertClientTypeToServerType(server));
    }
};

}  // namespace gh
