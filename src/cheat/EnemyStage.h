#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "cheat/CheatKind.h"
#include "features/parties/PartySlot.h"

namespace gh {

class BattleEnemy;
class QFUnitInstance;

// Enemies that a developer has put together, wave by wave.
class EnemyStage {
public:
    // Either one of a kind, as the tables know it, or one that has the growth and the gear of somebody's hero.
    class EnemySlot : public PartySlot {
    public:
        int32_t level = 0;

        void SetUnit(const QFUnitInstance& hero);
        std::shared_ptr<QFUnitInstance> GetEnemyUnit() const;  // A new one; none when the place is empty.

    private:
        std::shared_ptr<QFUnitInstance> CopyOfHero() const;
    };

    // Places 1 to 3 are the front line.
    struct EnemyWave {
        static constexpr int32_t kMostEnemies = 6;

        std::array<EnemySlot, 9> slots;
        std::vector<CheatKind> gear;  // Of all of them but those who copy a hero.

        int32_t MemberCount() const;
        void FillInto(BattleEnemy& wave) const;
    };

    static constexpr size_t kMostWaves = 5;

    std::vector<EnemyWave> waves;

    explicit EnemyStage(size_t waveCount = 1) { InitWave(waveCount); }
    void InitWave(size_t waveCount) { waves.assign(waveCount, {}); }
    bool AddWave();  // Not beyond the most.
};

}  // namespace gh
