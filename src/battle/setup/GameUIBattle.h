#pragma once

#include <cstdint>

#include "battle/loop/BattleStates.h"
#include "engine/scene/Routine.h"

// GameUI's operations on the battle's HUD.
namespace gh::GameUI {

void BattlePauseButton();
void BattlePauseResumeButton();
void BattleEndButton();
void BattleFightStart();

// --- A button is called after the face that it shows, and steps to the next.
void BattleSpeedButton(int32_t speed);
void BattleSpeedButton_1();
void BattleSpeedButton_2();
void BattleSpeedButton_3();
void BattleAutoButton(AutoStartState mode);
void BattleAutoButton_OFF();
void BattleAutoButton_SAUTO();
void BattleAutoButton_FAUTO();
bool IsAutoPlayUnlocked();  // By its tutorial. Tells the player when it is not.

// Starts the current story stage without the party screen, for the tutorials.
Routine StartLoadingNormalBattleCoroutine();

}  // namespace gh::GameUI
