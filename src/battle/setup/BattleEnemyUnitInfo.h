#pragma once

#include <cstdint>

namespace gh {

class BattleEnemy;
class QFUnitInstance;

// Where one enemy of a wave stands.
struct BattleEnemyUnitInfo {
    enum class Bonus_Type : int32_t { NONE = 0, BONUS_MOB = 1, INTRUSION = 2 };

    BattleEnemy* connected_be = nullptr;
    int64_t unitid = 0;
    int32_t size = 0;
    int32_t pos = 0;  // On the enemy grid, from 1; 0 for one that is yet to be summoned.
    int32_t bonus_num = 0;
    Bonus_Type bonus_type = Bonus_Type::NONE;

    QFUnitInstance* Unit() const;  // None when the wave has nobody of that id.
    bool IsBonusMob() const { return bonus_type == Bonus_Type::BONUS_MOB && bonus_num > 0; }
    void Init(BattleEnemy& wave) { connected_be = &wave; }
    void Clear() { *this = {.connected_be = connected_be}; }
};

}  // namespace gh
