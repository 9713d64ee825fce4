#pragma once

#include <array>
#include <cstdint>

namespace gh {

class BattleResultReward;
class BattleSquad;
class BattleSquadSlot;
class QFUnitInstance;

// The experience bars over the player's heroes, which fill up level by level. The heroes themselves get their
// experience when all bars stand still.
class ResultExpGauges {
public:
    static constexpr float FillEXPGaugeTotalTime = 1;  // Seconds, for any gain.

    bool isEndFillExp = false;

    void Begin(const BattleResultReward& reward, BattleSquad& heroSquad);  // In place of the status bars.
    void Fill(const BattleResultReward& reward, BattleSquad& heroSquad);   // One frame.

private:
    // One bar. All experience is the hero's total, except TotalExp: that is the gain.
    struct LevelUPInfo {
        bool filling = false;
        int32_t PurposeLV = 0, LV = 0;
        int32_t FloorEXP = 0, TopEXP = 0;  // Where the level that is shown begins and ends.
        int32_t TotalExp = 0, PurposeEXP = 0;
        double Exp = 0, AddEXP_per_Tick = 0;

        void SetLevel(const QFUnitInstance& hero, int32_t level);
        void MeasureTick();
        bool Tick(BattleSquadSlot& slot);  // Answers whether the hero has gained a level.
        float Share() const;
    };

    void SetLevelUPInfo(int32_t exp, BattleSquad& heroSquad);
    void FillExpGauge(BattleSquad& heroSquad);
    bool IsFinishFillingEXP() const;
    static void AddRewardEXP(const BattleResultReward& reward, BattleSquad& heroSquad);

    std::array<LevelUPInfo, 9> levelUPInfo;  // By place.
};

}  // namespace gh
