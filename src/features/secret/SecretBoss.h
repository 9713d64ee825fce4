#pragma once

#include <cstdint>
#include <memory>

namespace gh {

class QFUnitInstance;
struct SecretDungeonEventTurn;
struct SecretDungeonTurn;

// The boss of a secret dungeon is a hero. The first grade and the purpose of that hero choose the rows of the tables.
namespace SecretBoss {

std::shared_ptr<QFUnitInstance> Hero(int32_t rscId);  // To be shown; it belongs to nobody.

int32_t RewardKey(int32_t rscId);                 // 0 for a hero who is not known.
int32_t TurnKey(int32_t rscId, int32_t attempt);  // Attempts count from 1.

// What an attempt costs, and its bonus; or none.
const SecretDungeonTurn* Turn(int32_t rscId, int32_t attempt);
const SecretDungeonEventTurn* EventTurn(int32_t rscId, int32_t attempt);  // In an event's dungeon.
int32_t LevelBonus();  // In percent, for the player's level; it comes on top of the attempt's.

}  // namespace SecretBoss
}  // namespace gh
