#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>

#include "standin/player/PlayerRecord.h"

namespace gh {
struct GhRSC;
}

namespace gh::StandIn {

// The record with which a player begins: a file of content/accounts/, completed from the tables. Raises an Error for a
// file that is missing or wrong.
PlayerRecord ReadStartingPoint(const std::filesystem::path& file, int64_t userId, const GhRSC& tables, int64_t now);

}  // namespace gh::StandIn
