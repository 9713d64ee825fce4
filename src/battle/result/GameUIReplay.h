#pragma once

#include "engine/scene/Routine.h"

namespace gh {
enum class DUNGEON_CATEGORY;
}

// GameUI's operations that lead from one battle into the next.
namespace gh::GameUI {

// --- Each opens the party screen of its mode, or tells the player what is missing.
bool BattlePlayAgainButton();  // In the tower, the next floor.
bool WorldBossBattlePlayAgainButton();
void WorldRaidBattlePlayAgainButton();
void BattleNextStageButton();
void ButtonPrevStageButton();

// --- Auto-repeat. The buttons are called after the face that they show.
void BattleAutoRepeatButton_On();                           // Switches it off.
void BattleAutoRepeatButton_Off();                          // Switches it on.
bool isAutoRepeatBattleDungeon(DUNGEON_CATEGORY category);  // Tells the player when only the points are missing.
void RepeatBattle();  // Plays again without a touch. When that is refused, auto-repeat is over.

void CloseEquipmentUpgradePopup();

// Tells the server of a win in a story stage that a tutorial has skipped.
Routine FinishNormalBattleCoroutine();

}  // namespace gh::GameUI
