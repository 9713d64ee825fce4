#pragma once

#include <functional>

#include "net/QFNetResult.h"

namespace gh {

// Sends the parties that differ from their last backup. What the server refuses is taken back. (PartyDeckSaving.cpp)
QFNetResultPtr SaveChangedParties(std::function<void(bool isSaved)> then = {});

}  // namespace gh
