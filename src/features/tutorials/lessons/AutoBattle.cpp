// The button that lets the heroes choose their skills by themselves.

#include "battle/loop/Battle.h"
#include "battle/loop/BattleTutorial.h"
#include "battle/setup/GameUIBattle.h"
#include "engine/controls/Control.h"
#include "engine/scene/GameObject.h"
#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

const Target kAutoButton = InScene("Battle/BattleHUD/Common/ConfigureButtons/BattleUIAutoBT/OFF");

void OpenButton() {
    if (const GameObject* button = kAutoButton()) button->GetComponent<Control>()->refusal = nullptr;
}

void TellOfBonusMonster() {
    if (Battle* battle = Battle::Instance()) battle->tutorial.PointAtBonusMonster();
}

// The lesson is over before the bonus monster is shown, which is a page of its own.
const Lesson AutoBattleProcess({.type = AutoBattle, .kind = Forced, .total = 5},
                               {{1, OpenButton, Explain(TUTO_AUTO_BATTLE_1)},
                                {2, ShowAt(kAutoButton, {Indicator::Arrow}), Explain(TUTO_AUTO_BATTLE_2)},
                                {4, PointAt(kAutoButton)},
                                {5, AwaitClear(AutoBattle), GameUI::BattleAutoButton_OFF, RunOn, TellOfBonusMonster}});

}  // namespace
}  // namespace gh::lessons
