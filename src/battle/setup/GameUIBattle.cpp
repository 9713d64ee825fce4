// GameUI's operations on the battle's HUD.

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {

void GameUI::BattlePauseButton() {
    Pending("GameUI::BattlePauseButton");
}

void GameUI::BattleEndButton() {
    Pending("GameUI::BattleEndButton");
}

Routine GameUI::StartLoadingNormalBattleCoroutine() {
    Pending("GameUI::StartLoadingNormalBattleCoroutine");
    return {};
}

}  // namespace gh
