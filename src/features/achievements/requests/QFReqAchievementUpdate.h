#pragma once

#include "net/IProtocol.h"

namespace gh {

// Has the server make the records of achievements that are new in the static data.
struct QFReqAchievementUpdate : IProtocol {};

}  // namespace gh
