#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>

#include "engine/text/JSONObject.h"

namespace gh {
class BattleEnemy;
class BattleResultReward;
}  // namespace gh

// A battle that can't be fought, or a result that can't be shown, would leave the player without a way out. So each of
// these raises for what no sound server sends; the reply then counts as unreadable, and the player logs in again.
namespace gh::BattleReplies {

void RequireKeys(JSONRef json, std::initializer_list<std::string_view> keys);
void RequireWithin(JSONRef json, std::string_view key, int32_t least, int32_t most);

// --- The start, once it is read

// All whom `sent` places are of known kinds and stand on the grid, each on a place of its own.
void RequireSoundWave(JSONRef sent, const BattleEnemy& wave);
void RequireKnownDrops();

// --- The end

void RequireSoundLevel(JSONRef reply);  // The player's, with the experience gained.
void RequireSoundGains(JSONRef reply);  // The story's stars, gold, crystals, and what its heroes gain.
void RequireKnownPrize(JSONRef prize);  // For clearing a whole dungeon; absent when there is none.
void RequireSoundItems(const BattleResultReward& reward);  // Once they are read.

}  // namespace gh::BattleReplies
