#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

struct Stage;

// What the player has achieved on one floor: mission 1 is to clear it, and there are three further ones.
struct TowerClearInfo {
    static constexpr int32_t m_maxClearCount = 4;

    int32_t floor = 0;
    std::array<int32_t, m_maxClearCount> clearInfo{};  // Above 0 for each mission that is achieved.

    void SetJsonToData(JSONRef value);   // A number of missions, or an object that names them.
    void SetClearState(int32_t count);   // The first so many are achieved. None is lost.
    int32_t GetTowerClearState() const;  // How many are.
    bool GetTowerClearMissionState(int32_t mission) const;
    bool IsPerfectClear() const { return GetTowerClearState() == m_maxClearCount; }
};

// A floor that a friend has reached.
struct UserFloorPositionData {
    int64_t user_id = 0;
    int32_t floor = 0;
};

// The player's progress in one mode of the tower.
class TowerModeInfo {
public:
    TowerModeInfo(int32_t mode, std::string_view modeKey, std::string_view friendKey)
        : TowerMode(mode), modeKey_(modeKey), friendKey_(friendKey) {}
    virtual ~TowerModeInfo() = default;

    const int32_t TowerMode;   // TowerInfoDB::TOWER_MODE
    int32_t TowerStageId = 0;  // The stage that has been reached; 0 for none.
    int32_t TowerFloor = 0;    // And its floor, which is the next one to be cleared.
    bool IsTowerOpen = false;
    bool IsTowerPerfectClear = false;  // As the last battle has found it.
    std::vector<UserFloorPositionData> friends;

    // --- Its floors, which are the stages of the mode

    std::vector<Stage*> Stages() const;
    const TowerClearInfo* FindClearInfo(int32_t floor) const;  // None for a floor that has no record.
    int32_t GetTowerClearState(int32_t floor) const;           // -1 for such a floor.
    bool GetTowerClearStateByMission(int32_t floor, int32_t mission) const;
    bool CheckTowerPerfectClear() const;

    // --- Replies

    virtual void SetJsonToData(JSONRef reply);  // Of the tower's state. What it lacks stays as it is.
    void SetTowerClearState(int32_t floor, int32_t count);
    void SetTowerClearStateByJson(int32_t floor, JSONRef reply);

protected:
    virtual void SetTowerModeInfo(JSONRef block);

private:
    void SetFriendTowerModeInfo(JSONRef list);
    void SetClearStateByJson(JSONRef block);
    TowerClearInfo& ClearInfoOf(int32_t floor);

    const std::string_view modeKey_, friendKey_;
    std::vector<TowerClearInfo> m_clearState;
};

}  // namespace gh
