#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"

namespace gh {

// The record of one mode.
class TowerModeInfo {
public:
    virtual ~TowerModeInfo() = default;
};

class HellModeInfo : public TowerModeInfo {
public:
    void SetHellModeInfoJsonToData(JSONRef reply) { Pending("HellModeInfo::SetHellModeInfoJsonToData", reply); }
};

// How far the player has climbed in each mode of the tower.
class TowerInfoDB {
public:
    bool IsRefresh() const {
        Pending("TowerInfoDB::IsRefresh");
        return false;
    }
    enum TOWER_MODE : int32_t { NORMAL, HARD, HELL };

    void Init() { Pending("TowerInfoDB::Init"); }
    void SetHellMissionCondition(bool nobodyDied) { Pending("TowerInfoDB::SetHellMissionCondition", nobodyDied); }
    int64_t TowerResetTime() const {  // On the server's clock.
        Pending("TowerInfoDB::TowerResetTime");
        return 0;
    }

    // Whether auto-repeat is unlocked. They tell the player when it is not.
    bool IsNormalTowerAutoBattle() const {
        Pending("TowerInfoDB::IsNormalTowerAutoBattle");
        return false;
    }
    bool IsHardTowerAutoBattle() const {
        Pending("TowerInfoDB::IsHardTowerAutoBattle");
        return false;
    }

    static int32_t GetTowerModeByStageLevel(int32_t level) { return level - 1; }
    // How many of the floor's conditions are met, 0 to 4; -1 without a record.
    int32_t GetTowerClearStateByTowerMode(int32_t mode, int32_t floor) const {
        Pending("TowerInfoDB::GetTowerClearStateByTowerMode", mode, floor);
        return -1;
    }
    TowerModeInfo* GetTowerModeInfoByTowerMode(int32_t mode) {
        Pending("TowerInfoDB::GetTowerModeInfoByTowerMode", mode);
        return nullptr;
    }
    int32_t GetFloorIdByTowerMode(int32_t mode) const {
        Pending("TowerInfoDB::GetFloorIdByTowerMode", mode);
        return 0;
    }
    int32_t GetStageIdByTowerMode(int32_t mode) const {
        Pending("TowerInfoDB::GetStageIdByTowerMode", mode);
        return 0;
    }
    void SetFloorByTowerMode(int32_t mode, int32_t floor) { Pending("TowerInfoDB::SetFloorByTowerMode", mode, floor); }
    void SetStageIdByTowerMode(int32_t mode, int32_t stageId) {
        Pending("TowerInfoDB::SetStageIdByTowerMode", mode, stageId);
    }
    void SetTowerOpenByTowerMode(int32_t mode, bool isOpen) {
        Pending("TowerInfoDB::SetTowerOpenByTowerMode", mode, isOpen);
    }
    void SetTowerClearStateByTowerMode(int32_t mode, int32_t floor, int32_t state) {
        Pending("TowerInfoDB::SetTowerClearStateByTowerMode", mode, floor, state);
    }
    void SetTowerClearStateJsonByTowerMode(int32_t mode, int32_t floor, JSONRef reply) {
        Pending("TowerInfoDB::SetTowerClearStateJsonByTowerMode", mode, floor, reply);
    }
    bool CheckTowerPerfectClearByTowerMode(int32_t mode) const {
        Pending("TowerInfoDB::CheckTowerPerfectClearByTowerMode", mode);
        return false;
    }
    bool IsPerfectClearByTowerMode(int32_t mode) const {
        Pending("TowerInfoDB::IsPerfectClearByTowerMode", mode);
        return false;
    }
    void SetPerfectClearByTowerMode(int32_t mode, bool isPerfect) {
        Pending("TowerInfoDB::SetPerfectClearByTowerMode", mode, isPerfect);
    }
    bool IsNotDieHero() const {
        Pending("TowerInfoDB::IsNotDieHero");
        return false;
    }
};

}  // namespace gh
