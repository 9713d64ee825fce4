#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class HellModeInfo;
class TowerModeInfo;
struct Stage;
struct UserFloorPositionData;

// How far the player has climbed in each mode of the tower of treasure, and the time of its next reset. Asked for a
// mode that there is not, it answers 0, false or none, and setting it does nothing.
class TowerInfoDB {
public:
    enum TOWER_MODE : int32_t {
        DISABLE = -1,
        NORMAL,
        HARD,
        HELL
    };  // Disabled until the player has seen the hard mode.

    TowerInfoDB();
    ~TowerInfoDB();

    void Init();
    void SetJsonToData(JSONRef reply);                           // Of QFReqTowerState.
    int64_t TowerResetTime() const { return m_towerResetTime; }  // On the server's clock: 0 before it is told, or -1.
    bool IsRefresh() const;                                      // A day has begun since.

    // --- The record of a mode. A stage's static level tells its mode.

    static int32_t GetTowerModeByStageLevel(int32_t level) { return level - 1; }
    TowerModeInfo* GetTowerModeInfoByTowerMode(int32_t mode) const;
    HellModeInfo& Hell() const;
    bool IsTowerOpenByTowerMode(int32_t mode) const;
    void SetTowerOpenByTowerMode(int32_t mode, bool isOpen);
    int32_t GetStageIdByTowerMode(int32_t mode) const;
    void SetStageIdByTowerMode(int32_t mode, int32_t stageId);
    int32_t GetFloorIdByTowerMode(int32_t mode) const;
    void SetFloorByTowerMode(int32_t mode, int32_t floor);
    const std::vector<UserFloorPositionData>* GetUserFloorPositionDataByTowerMode(int32_t mode) const;

    // --- What has been achieved. For these two the disabled mode is the normal one.

    // How many of the floor's missions, 0 to 4; -1 without a record.
    int32_t GetTowerClearStateByTowerMode(int32_t mode, int32_t floor) const;
    bool GetTowerClearStateMissionByTowerMode(int32_t mode, int32_t floor, int32_t mission) const;
    int32_t CostOf(const Stage& stage, int32_t floor) const;  // Nothing once all its missions are achieved.

    void SetTowerClearStateByTowerMode(int32_t mode, int32_t floor, int32_t count);
    void SetTowerClearStateJsonByTowerMode(int32_t mode, int32_t floor, JSONRef reply);
    bool CheckTowerPerfectClearByTowerMode(int32_t mode) const;  // By its floors.
    bool IsPerfectClearByTowerMode(int32_t mode) const;          // As the last battle has found it.
    void SetPerfectClearByTowerMode(int32_t mode, bool isPerfect);

    void SetHellMissionCondition(bool nobodyDied);
    bool IsNotDieHero() const;

    // --- The server's names of the slots for drawn heroes, and the screens'; 1 for one that there is not

    static int32_t GetSlotIdBySlotIndex(int32_t slotIndex);
    static int32_t GetSlotIndexBySlotId(int32_t slotId);

    // --- Whether auto-repeat is unlocked. They tell the player when it is not.

    static bool IsNormalTowerAutoBattle();
    static bool IsHardTowerAutoBattle();

private:
    std::array<std::unique_ptr<TowerModeInfo>, 3> m_towerInfo;
    int64_t m_towerResetTime = 0;
};

}  // namespace gh
