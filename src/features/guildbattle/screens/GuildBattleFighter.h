#pragma once

#include <cstdint>
#include <string>

#include "features/arena/RankerInfo.h"

namespace gh {

class ScreenPart;

// A player who attacks or defends: photo, name, level and arena grade. The style `.fighter` brings the parts. Photos
// that are not known yet are asked for by PlayerPhoto::AskFor.
struct GuildBattleFighter {
    int64_t platformId = 0;
    std::string name;
    int32_t level = 0;
    RankerInfo::ArenaGrade grade = RankerInfo::ArenaGrade::None;
    int32_t raidWinner = 0;

    void Show(const ScreenPart& place) const;
    static void ShowPhoto(const ScreenPart& place, int64_t platformId);
    static std::string LevelText(int32_t level);
};

}  // namespace gh
