/*
 * Measures a battle as a sum of laps: a pause adds the running lap to m_clearTime, and a resume
 * marks the start of the next. Laps from 100 to 130 and from 200 to 215 give 45 seconds.
 */
#include "features/stages/DungeonRecord.h"

#include <limits>

#include "engine/base/Time.h"
#include "player/UserDataManager.h"

namespace gh {

void DungeonRecord::StartRecording() {
    m_clearTime = 0;
    ResumeRecording();
}

void DungeonRecord::PauseRecording() {
    // Without a running lap nothing is added, so a second pause in a row changes nothing.
    if (m_lapTime) m_clearTime += Time::TimePlayed() - *m_lapTime;
    m_lapTime.reset();
}

void DungeonRecord::ResumeRecording() {
    m_lapTime = Time::TimePlayed();
}

void DungeonRecord::SetByFloor(int32_t floor) {
    PauseRecording();
    m_saveData.Add(floor, ClearTime());
    UserDataManager::Save();
}

int64_t DungeonRecord::GetByFloor(int32_t floor) {
    // With the largest number as its entry, an unfought floor compares as slower than any real
    // time.
    if (!m_saveData.ContainsKey(floor)) m_saveData.Add(floor, std::numeric_limits<int64_t>::max());
    return m_saveData[floor];
}

void DungeonRecord::ClearData() {
    m_saveData.Clear();
    UserDataManager::Save();
}

}  // namespace gh
