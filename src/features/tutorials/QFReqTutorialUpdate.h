#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Has the server make the records of tutorials that are new in the static data.
struct QFReqTutorialUpdate : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqTutorialUpdate::ReceivePacket"); }
};

}  // namespace gh
