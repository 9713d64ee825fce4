#pragma once

#include <cmath>
#include <cstdint>
#include <optional>

#include "player/NumberedMembers.h"

namespace gh {

// How long the latest battle on each floor of a farming dungeon took, in seconds that the game has run.
class DungeonRecord {
public:
    NumbersByNumber m_saveData;  // Seconds by floor.

    void StartRecording();
    void PauseRecording();
    void ResumeRecording();
    void SetByFloor(int32_t floor);  // Ends the run and saves its time, be it shorter or longer than the last.
    int64_t ClearTime() const { return std::llround(m_clearTime); }

    int64_t GetByFloor(int32_t floor);  // A floor that was never fought is entered with the largest number.
    void ClearData();

    JSONObject GetJSON() const { return ToNumberedMembers(m_saveData); }
    void SetByJSON(JSONRef floors) { ReadNumberedMembers(floors, m_saveData); }

private:
    std::optional<double> m_lapTime;  // Since when the clock runs; none while it stands.
    double m_clearTime = 0;
};

}  // namespace gh
