// Two heroes who have learnt all they can become somebody new. The lesson gives both, and the gold.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "features/growth/GrowthSubTab.h"
#include "features/growth/screens/HeroPowerupTabPanel.h"
#include "features/growth/screens/MixRandomTapPanel.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"

namespace gh::lessons {
namespace {

// --- The hall. Each is none while it is closed.

UnitScrollList* HeroesToMix() {
    return Game::Popup<HeroPubUIPopupState>().UnitList();
}

MixRandomTapPanel* MixTab() {
    const auto* growth = dynamic_cast<HeroPowerupTabPanel*>(Game::Popup<HeroPubUIPopupState>().CurrentTabPanel());
    return growth ? dynamic_cast<MixRandomTapPanel*>(growth->CurrentSubTabPanel()) : nullptr;
}

void OpenHallOnMix() {
    HeroPubUIPopupState::top_tab_index = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL);
    HeroPubUIPopupState::sub_tab_index = GrowthSubTab::kMixRandom;
}

// --- The two heroes

template <TutorialType gift>
std::shared_ptr<QFUnitInstance> Given() {
    return std::dynamic_pointer_cast<QFUnitInstance>(TutorialManager::GetTutorialRewardItem(gift));
}

bool AreBothThere() {
    return Given<UnitMixRandomTarget>() && Given<UnitMixRandomMaterial>();
}

template <TutorialType gift>
void ChooseGiven() {
    if (MixTab()) MixTab()->Choose(Given<gift>());
}

void Mix() {
    if (MixTab()) MixTab()->Grow();
}

// A server that refuses the mix leaves both as they are, and its dialog leads out of the hall.
bool HasLeft() {
    return Game::CountSubGameStateStack() == 0;
}

bool IsMixedOrLeft() {
    return HasLeft() || Game::TopSubGameState() == UNIT_DETAIL_INFO_STATE;
}

// --- The lesson

int32_t FromResultOrVillage() {
    return HasLeftBattle() ? 4 : 1;
}

// It goes on in the village, which runs the step that it stands at.
void LeaveForHall(AbstractTutorialProcess& lesson) {
    lesson.Step = 5;
    OpenHallOnMix();
    Ref(Battle::Instance())->BattleEnd();
}

// The hall's tab knows steps 9 and 10, and does not ask before it mixes.
const Lesson UnitMixRandomProcess(
    {.type = UnitMixRandom, .kind = Forced, .total = 11, .start = FromResultOrVillage},
    {{1, JumpIf(HasLeftBattle, 4), Explain(TUTO_UNIT_MIX_RANDOM_1)},
     {2, JumpIf(HasLeftBattle, 4), PointAt(InScene("Battle/BattleHUD/Normal/ResultUI/Button_Hero/02Hero Button"))},
     {3, JumpIf(HasLeftBattle, 4), LeaveForHall},
     {4, Lock, Await(IsVillageReady), HoldSideIcons, OpenHallOnMix,
      PointAt(InVillage("MainHUD/MainMenuUIGroup/Group/02Hero Button"))},

     {5, Lock, AwaitClear(UnitMixRandomTarget), AwaitClear(UnitMixRandomMaterial), AwaitClear(UnitMixRandomCost),
      RunOn},
     {6, PassOverUnless(AreBothThere), Open(HERO_PUB_UI_POPUP_STATE), Explain(TUTO_UNIT_MIX_RANDOM_2)},
     {7, PointInList(HeroesToMix, Given<UnitMixRandomTarget>)},
     {8, ChooseGiven<UnitMixRandomTarget>, PointInList(HeroesToMix, Given<UnitMixRandomMaterial>)},
     {9, ChooseGiven<UnitMixRandomMaterial>,
      PointAt(InPopup(HERO_PUB_UI_POPUP_STATE, "HeroPubUI/04Middle_HeroPowerup/04Right_Mix_Random/03Mix/Mix_Button"))},
     {10, Lock, AwaitClear(UnitMixRandom), Mix, Unlock, Await(IsMixedOrLeft), JumpIf(HasLeft, 11),
      Explain(TUTO_UNIT_MIX_RANDOM_COMPLETED)},
     {11, CloseAll, StepOn}});

}  // namespace
}  // namespace gh::lessons
