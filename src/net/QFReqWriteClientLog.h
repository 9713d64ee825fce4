#pragma once

#include "net/IProtocol.h"

namespace gh {

// A report to the server about the client's own troubles. It is sent even when the session has expired.
struct QFReqWriteClientLog : IProtocol {
    enum class CLIENT_LOG_TYPE { CDN_VERIFICATION_FAILED, CDN_DOWNLOAD_FAILED, MEMORY_STATUS, ERROR_LOG };

    static void MakePacket(JSONObject& json, CLIENT_LOG_TYPE type, JSONObject content);
};

}  // namespace gh
