#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONObject.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

class BattleSquad;

// A wave may have one mission, which a battle clears when it wins that wave in a certain way.
struct WorldRaidMissionInfo {
    enum class MISSION_TYPE : int32_t {
        NOT_DIE_HERO = 1001,
        NOT_REBIRTH_HERO = 1002,
        UNDER_25_TURN = 1003,
        FIVE_ATTRIBUTE = 1004,
        NOT_DAMAGED_ONE = 1005,
        NOT_SAME_POS = 1006
    };

    int32_t waveId = 0, missionId = 0;
    bool isClear = false;
};

// What the missions of a raid count during its battle.
class WorldRaidMissionInfoDB {
public:
    // Of the heroes, in this wave.
    int32_t useTurn = 0;
    int32_t dieCount = 0;
    int32_t rebirthCount = 0;

    std::vector<QFGoodsTypeInstance> MissionReward;  // Of the last battle.

    void BattleInit();
    void WaveInit(const BattleSquad& heroSquad, const BattleSquad& enemySquad);
    void AddDamage(int64_t unitId) { std::erase(unhurt_, unitId); }
    void ClearCheck(int32_t waveId);  // That wave is won.

    bool IsClearByWaveId(int32_t waveId) const;
    JSONObject GetJSON() const;               // The cleared missions, [{wave: mission}, ...]
    void SetJsonToData(JSONRef rewardBlock);  // Goods of one kind become one entry.

private:
    bool IsFulfilled(WorldRaidMissionInfo::MISSION_TYPE mission) const;

    std::vector<WorldRaidMissionInfo> missions_;
    std::vector<int64_t> unhurt_;  // The heroes who have lost nothing in this wave.
    int32_t attributes_ = 0;       // How many different ones the heroes have.
    int32_t samePositions_ = 0;    // Of heroes who face an enemy on the same place.
};

}  // namespace gh
