#pragma once

#include "net/IProtocol.h"

namespace gh {

// Has the server make the records of explorations that are new in the static data.
struct QFReqExploreUpdate : IProtocol {};

}  // namespace gh
