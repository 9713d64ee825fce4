#pragma once

#include <cstdint>

namespace gh {

// What winning the current story stage does to the player's progress.
namespace StoryProgress {

void KeepBestStars(int32_t stars);
void NoteWin(int32_t stars);  // Also what it opens, and the achievements, quests and missions that it counts for.

}  // namespace StoryProgress

}  // namespace gh
