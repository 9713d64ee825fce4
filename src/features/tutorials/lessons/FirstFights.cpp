// The first two stages: which skill to use, and who is in front.

#include <array>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/result/GameUIReplay.h"
#include "battle/skills/SkillCoolTime.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "data/GeneralData.h"
#include "engine/controls/Control.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/GameUI.h"

namespace gh::lessons {
namespace {

constexpr float kSecondsForPage = 0.5f;  // Until it has come, and takes the touches.

// --- Choosing skills

void ForgetSkill() {
    Ref(Battle::Instance())->ATB.choice.CancelReservedHeroActiveSkill();
}

// Its turns have passed, as the enemies would be gone before.
std::vector<Act> OfferSkill(int hero, int skill) {
    const auto makeReady = [=] {
        BattleSquadSlot* slot = Ref(Battle::Instance())->heroSquad.GetSlotByOrder(hero);
        if (slot) slot->GetSkillCooltime(skill).SetUseableSkill();
    };
    return {ForgetSkill, makeReady, PointAtSkill(hero, skill)};
}

Act UseSkill(int hero, int skill) {
    return [=] {
        Battle& battle = *Ref(Battle::Instance());
        if (BattleSquadSlot* slot = battle.heroSquad.GetSlotByOrder(hero))
            battle.ATB.choice.SelectHeroSkill(slot, skill, /*direct=*/false);
        battle.StartFighting();
    };
}

void PointAtEnemies() {
    std::array<GameObject*, 3> targets{};
    for (int i = 0; i < std::ssize(targets); ++i) {
        if (const BattleSquadSlot* enemy = Ref(Battle::Instance())->enemySquad.GetSlotByOrder(i))
            targets[i] = enemy->bar.bsuiObject;
    }
    constexpr Vector2 above{0, -50};
    DungeonGuidePopupState::MultiArrowClickGuide(targets, {above, above, above});
}

// --- After the victory

PartySelectUIPopupState& PartyScreen() {
    return Game::Popup<PartySelectUIPopupState>();
}

bool IsPartyReady() {
    return PartyScreen().IsTop() && PartyScreen().StartButton().Get<Control>("").controlIsEnabled();
}

void LeaveForVillage() {
    Ref(Battle::Instance())->BattleEnd(&ShortCuts::isVillageShortCut);
}

int32_t FromFirstWave() {
    return 0;
}

const Lesson FirstStageProcess(
    {.type = First_Clear, .kind = Forced, .total = 15, .start = FromFirstWave},
    {
        {1, Explain(TUTO_DUNGEON_1_1_1)},
        {2, PointAtEnemies},
        {3, Explain(TUTO_DUNGEON_1_1_2)},
        {4, OfferSkill(0, 0)},
        {5, UseSkill(0, 0)},
        {6, Clear(First_1Wave)},
        // The second wave.
        {7, OfferSkill(1, 1)},
        {8, UseSkill(1, 1)},
        // The third, which the player fights alone.
        {10, ForgetSkill},
        {11, StepOn},
        // The result.
        {12, Lock, AwaitClear(First_Clear), Explain(TUTO_DUNGEON_CLEAR_1), Pause(kSecondsForPage)},
        {13, PointAt(InScene("Battle/BattleHUD/Normal/ResultUI/Button/Button_NextStage"))},
        {14, GameUI::BattleNextStageButton, Lock, Await(IsPartyReady),
         PointAt([] { return &PartyScreen().StartButton(); })},
        {15, [] { PartyScreen().OnStartButton(); }, StepOn, [] { TutorialManager::StartTutorial(Second_Clear); }},
    });

// Whoever fights this stage again has learnt about skills.
bool HasLearntSkills(AbstractTutorialProcess& lesson) {
    if (!TutorialManager::IsTutorialCleared(Second_1Wave)) return false;
    lesson.Step = 4;
    return true;
}

const Lesson SecondStageProcess(
    {.type = Second_Clear, .kind = Forced, .total = 12, .start = FromFirstWave},
    {
        {1, [](AbstractTutorialProcess& lesson) { return !HasLearntSkills(lesson); }, Explain(TUTO_DUNGEON_2_1_1)},
        {2, Clear(Second_1Wave), Explain(TUTO_DUNGEON_2_1_2)},
        {3, OfferSkill(1, 1)},
        {4, UseSkill(1, 1)},
        // The second wave.
        {6, ForgetSkill},
        // The third.
        {8, ForgetSkill},
        {9, StepOn},
        // The result.
        {10, Lock, AwaitClear(Second_Clear), Explain(TUTO_DUNGEON_CLEAR_2), Pause(kSecondsForPage)},
        {11, PointAt(InScene("Battle/BattleHUD/Normal/ResultUI/Button_Village/02Hero Button"))},
        {12, StepOn, LeaveForVillage},
    });

}  // namespace
}  // namespace gh::lessons
