#pragma once

#include <cstdint>
#include <string>

#include "engine/words/Told.h"
#include "features/arena/RankerInfo.h"
#include "ui/ScreenPart.h"

namespace gh {

// The badge of a player's arena grade, with a mark for a winner of the world raid. It lies on an object of the
// template, and a list may ask for it on each drawing:
//     RankIcon   w=108 h=108 scale=0.37     ArenaRankIcon::CreateArenaRankIcon(Find("RankIcon"), grade, 1, raidWinner);
class ArenaRankIcon : public ScreenComponent<>, public Told {
public:
    static constexpr const char* arenaRankName = "ArenaRankIcon";  // Of its object.
    static constexpr const char* arenaRankPath = "Prefabs/ArenaRankIcon";

    static void CreateArenaRankIcon(GameObject* parent, RankerInfo::ArenaGrade grade, float scale, int32_t raidWinner);
    void HideStep();  // Of a badge that is too small to read it.
    void SetUI(RankerInfo::ArenaGrade grade, float scale, int32_t raidWinner);

    std::string InWords() const override;

private:
    RankerInfo::ArenaGrade grade_{};
    bool hasWonRaid_ = false;
};

}  // namespace gh
