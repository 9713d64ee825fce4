#include "battle/setup/GameUIBattle.h"

#include "engine/base/Pending.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{{"BattlePauseButton", GameUI::BattlePauseButton}};

}  // namespace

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
