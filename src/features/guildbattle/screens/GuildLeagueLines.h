#pragma once

#include <cstdint>

namespace gh {

class ScreenPart;

// How many guilds of a league rise and descend, on the texts "UP" and "DOWN". A rank below 1 is nobody's.
namespace GuildLeagueLines {
void Show(const ScreenPart& place, int32_t gradeUpRank, int32_t gradeDownRank);
}

}  // namespace gh
