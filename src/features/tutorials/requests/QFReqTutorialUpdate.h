#pragma once

#include "net/IProtocol.h"
#include "net/QFNetwork.h"

namespace gh {

// Has the server make the records of tutorials that are new in the static data. It may want a fresh login for that.
struct QFReqTutorialUpdate : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override {
        if (json["go_title"].Int32() == 1) QFNetwork::BreakOffAndLogout(true, false);
    }
};

}  // namespace gh
