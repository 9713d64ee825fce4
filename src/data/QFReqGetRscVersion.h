#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "net/IProtocol.h"

namespace gh {

// Asks, before the login, which versions of the data are current.
struct QFReqGetRscVersion : IProtocol {
    // The result's output "versions", by the name of the data set. "version" is the file of static data.
    using Versions = std::map<std::string, int32_t, std::less<>>;

    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqGetRscVersion(json, netResult); }
    static void ReqGetRscVersion(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
