#pragma once

#include <cstdint>
#include <string_view>

#include "engine/text/JSONObject.h"

namespace gh {
class BattleEnemy;
class BattleResultReward;
}  // namespace gh

// A battle that can't be fought, or a result that can't be shown, would leave the player without a way out. So each of
// these raises for what no sound server sends; the reply then counts as unreadable, and the player logs in again.
namespace gh::BattleReplies {

void RequireWithin(JSONRef json, std::string_view key, int32_t least, int32_t most);  // If it is there.

// --- The start, once it is read

// All whom `sent` places are of known kinds and stand on the grid, each on a place of its own.
void RequireSoundWave(JSONRef sent, const BattleEnemy& wave);

// --- The end

void RequireSoundLevel(JSONRef reply);  // The player's, with the experience gained.
void RequireSoundGains(JSONRef reply);  // The story's stars, gold, crystals, and what its heroes gain.
void RequireSoundItems(const BattleResultReward& reward);  // Once they are read.

}  // namespace gh::BattleReplies
