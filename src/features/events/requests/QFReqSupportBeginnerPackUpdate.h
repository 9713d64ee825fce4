#pragma once

#include "net/IProtocol.h"

namespace gh {

// Has the server make the records of beginner's packs that are new in the static data.
struct QFReqSupportBeginnerPackUpdate : IProtocol {};

}  // namespace gh
