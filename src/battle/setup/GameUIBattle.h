#pragma once

#include "engine/scene/Routine.h"

// GameUI's operations on the battle's HUD.
namespace gh::GameUI {

void BattlePauseButton();
void BattleEndButton();
Routine StartLoadingNormalBattleCoroutine();

}  // namespace gh::GameUI
