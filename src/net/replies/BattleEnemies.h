#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class BattleEnemy;
class QFUnitInstance;

// What the start of a battle brings: the enemies and their drops.
namespace CommonPacket {

// Fills the records from the first on; waves beyond them are left out. The enemies of earlier replies go back to
// their pools, even when the list is absent.
void ParserSub__battle_enemy_array(JSONRef list, std::span<BattleEnemy> waves);
// The heroes of one wave, and those whom they can summon.
void ParserSub__battle_unit_list_array(JSONRef list, BattleEnemy& wave);
void ParserSub__battle_unit_info_list_array(JSONRef list, BattleEnemy& wave);

// The summon table must know a skill that summons. A buff that it does not know summons nobody.
void AddSummonsOf(QFUnitInstance& unit, BattleEnemy& wave);
void AddSummonUnitBySkill(int32_t skillRscId, BattleEnemy& wave);
void AddSummonUnitByBuff(int32_t buffRscId, BattleEnemy& wave);

// The same list for a screen: at most so many waves, without gear. The running battle's enemies stay as they are.
struct ShownWave {
    struct Enemy {
        std::shared_ptr<QFUnitInstance> unit;
        int32_t pos = 0, size = 0;  // As in BattleEnemyUnitInfo.
    };

    int32_t waveid = 0;
    std::vector<Enemy> enemies;
};
std::vector<ShownWave> ReadShownWaves(JSONRef list, size_t most);

// Replaces the battle's loot.
void ParserSub__drop_array(JSONRef list);

}  // namespace CommonPacket

}  // namespace gh
