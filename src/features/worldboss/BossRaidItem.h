#pragma once

#include <cstdint>
#include <string>

namespace gh {

struct Unit;

// One of the week's world bosses, with what the player has reached against it.
class BossRaidItem {
public:
    enum class PlayableState { Playable, WaitLeagueStart, WaitPlayDay };

    int32_t Index = 0;  // Its weekday, from 1 for Monday.
    int32_t State = 0;
    int32_t HighScore = 0, BestHighScore = 0;  // Of this league, and of all.
    int32_t CurrentScore = 0;                  // Of the last battle, as is the wave that it has reached.
    int32_t WaveResult = 0;
    int32_t StartWave = 1;  // The waves before it are skipped.

    bool IsSameAs(const BossRaidItem& other) const { return Index == other.Index; }
    int32_t RSC_ID() const;  // The boss as a hero; 0 for none.
    const Unit* RSC() const;
    PlayableState GetPlayableState() const;
    std::string WhyClosed() const;  // Empty when it can be fought.
    bool TellIfClosed() const;      // Whether it can; if not, the player is told why.
};

}  // namespace gh
