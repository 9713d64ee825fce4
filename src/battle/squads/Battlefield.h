#pragma once

#include <cstdint>

#include "battle/squads/SquadTypes.h"

namespace gh {

class Battle;
class BattleBundle;
class BattleSquad;
class GameObject;
class QFUnitInstance;
enum class DUNGEON_CATEGORY;

// Where squads stand: in the running battle, or in the skill preview.
namespace Battlefield {

Battle& Running();  // Raises a NullReferenceError outside a battle.
bool IsIn(DUNGEON_CATEGORY category);
bool IsFirstWave();

SquadUse CurrentUse();                             // FOR_PREVIEW while the preview is open.
BattleSquad* Squad(SquadUse use, SquadSide side);  // None while there is no battle.
QFUnitInstance* Unit(SquadUse use, int64_t unitId);
BattleBundle& Bundle(SquadUse use);
GameObject& PreviewRoot();

}  // namespace Battlefield
}  // namespace gh
