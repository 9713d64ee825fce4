/*
 * Decides what a player is taught as a wave starts, and lets a new player skip the guided battles.
 * CheckWaveTutorial tries the guided lesson, then a story, then a dungeon page, then the bonus
 * monster hint. Stories and pages come from tables looked up by the current stage and wave, so
 * nothing about them is stored in the battle. The skip button goes the other way: a tap stops what
 * is running, clears the tutorials of the stage at hand and leaves the battle for the next place.
 */
#include "battle/loop/BattleTutorial.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/result/GameUIReplay.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilScene.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Control.h"
#include "features/chat/QFMessenger.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/stages/DungeonDB.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/FirstStages.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "net/QFNetwork.h"
#include "platform/CinnabarManager.h"
#include "platform/ModuleBuilder.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

namespace lessons {

using enum TutorialType;
using enum EXPLAIN_STATE;

bool IsDue(TutorialType tutorial) {
    return TutorialManager::IsAhead(tutorial);
}

// --- Stories and pages

// The third to the sixth stage of the first dungeon.
constexpr int kFirstStoryStage = 2;
// Indexed by the stage's place in the dungeon less kFirstStoryStage, so the order here has to
// follow the order of the stages.
constexpr TutorialType kStories[] = {Third_Clear, Fourth_Clear, Fifth_Clear, Sixth_Clear};

// A dungeon's story opens with the first wave of its first stage, or closes with the third wave of its last.
struct Page {
    // Besides finding the stages, this number is compared with last_stage_tutorial for closing
    // pages, which works only while later dungeons have higher numbers.
    int32_t dungeon;
    bool closes;
    TutorialType tutorial;
    EXPLAIN_STATE page;
};
// The first row that fits is taken. Rows of one dungeon can't both fit at once, as they ask for
// different waves.
constexpr Page kPages[] = {
    {2, false, DungeonEvent2_1, DUNGEON_EVENT_2_OPEN_1}, {2, true, DungeonEvent2_2, DUNGEON_EVENT_2_LAST_1},
    {3, false, DungeonEvent3_1, DUNGEON_EVENT_3_OPEN_1}, {3, true, DungeonEvent3_2, DUNGEON_EVENT_3_LAST_1},
    {4, false, DungeonEvent4_1, DUNGEON_EVENT_4_OPEN_1}, {4, true, DungeonEvent4_2, DUNGEON_EVENT_4_LAST_1},
    {5, false, DungeonEvent5_1, DUNGEON_EVENT_5_OPEN_1}, {5, true, DungeonEvent5_2, DUNGEON_EVENT_5_LAST_1},
    {6, false, DungeonEvent6_1, DUNGEON_EVENT_6_OPEN_1}, {6, true, DungeonEvent6_2, DUNGEON_EVENT_6_LAST_1},
    {7, false, DungeonEvent7_1, DUNGEON_EVENT_7_OPEN_1}, {7, true, DungeonEvent7_2, DUNGEON_EVENT_7_LAST_1},
};

// An unknown dungeon gives an empty span, so callers must test for that before they take a first
// or last stage.
std::span<const Stage> StagesOf(int32_t dungeonId) {
    const Dungeon* dungeon = Game::GetDungeonRSC(dungeonId);
    return dungeon ? std::span<const Stage>(dungeon->list) : std::span<const Stage>();
}

// A row fits when wave, stage and tutorial all agree. For {3, true, ...} that means WaveIndex() 2
// in the last stage of dungeon 3; for {3, false, ...} it means WaveIndex() 0 in its first stage.
// The emptiness test has to come first, because front() and back() need an element. The pointer
// leads into the constant table, so it stays valid, and it is null when no row fits.
const Page* DuePage(const Battle& battle) {
    const Page* due = std::ranges::find_if(kPages, [&](const Page& page) {
        const std::span<const Stage> stages = StagesOf(page.dungeon);
        if (stages.empty() || battle.WaveIndex() != (page.closes ? 2 : 0)) return false;
        const Stage& stage = page.closes ? stages.back() : stages.front();
        return stage.stage_id == Battle::CurrentStage().stage_id && IsDue(page.tutorial);
    });
    return due == std::end(kPages) ? nullptr : due;
}

// The fourth stage stands at index 3, and 3 - 2 = 1 picks Fourth_Clear. The first two stages give
// -2 and -1, and the seventh gives 4; all of these are out of range. The range tests must stay
// ahead of IsDue, which already reads kStories[story].
std::optional<TutorialType> DueStory() {
    const std::span<const Stage> stages = StagesOf(1);
    const auto stage = std::ranges::find(stages, Battle::CurrentStage().stage_id, &Stage::stage_id);
    const auto story = stage - stages.begin() - kFirstStoryStage;
    if (stage == stages.end() || story < 0 || story >= std::ssize(kStories) || !IsDue(kStories[story])) return {};
    return kStories[story];
}

// --- Skipping

void FinishBattle() {
    if (Battle* battle = Battle::Instance()) battle->SetState(BATTLE_STATE::FINISH);
}

// The skipped stage counts as won, unless the player has won it already and skips what is said of that.
Routine TutorialSkipFlowCoroutine(TutorialType skipped) {
    // Read before anything is awaited, so the choice rests on the state in which the skip began.
    const BATTLE_STATE state = Battlefield::Running().state;
    if (state != BATTLE_STATE::JUDGE && state != BATTLE_STATE::RESULT) co_await GameUI::FinishNormalBattleCoroutine();
    // Both ways out below wait until this request has finished.
    co_await QFNetwork::RequestPacket<QFReqUnitList>()->Finished();

    // After the second stage the way leads to the village by a shortcut. The first stage leads
    // straight into the second.
    if (skipped == Second_Clear) {
        if (Battle* battle = Battle::Instance()) battle->BattleEnd(&ShortCuts::isVillageShortCut);
    } else {
        FinishBattle();
        FirstStages::Enter(Second_Clear);
    }
}

// The callback travels with the last tutorial alone, so it can't run once for each one cleared. If
// the last is not due, it is dropped; callers therefore make sure of that first.
void Skip(std::initializer_list<TutorialType> earlier, TutorialType last, std::function<void()> then) {
    for (const TutorialType tutorial : earlier) {
        if (IsDue(tutorial)) TutorialManager::SetTutorialClear(tutorial);
    }
    if (IsDue(last)) TutorialManager::SetTutorialClear(last, std::move(then));
}

void SkipStage(TutorialType firstWave, TutorialType clear) {
    // The callback takes its own copy of clear, as it may run after this function has returned.
    // The routine is started on Game and not on the battle, because it ends that battle.
    Skip({firstWave}, clear, [clear] { Game::Instance()->StartRoutine(TutorialSkipFlowCoroutine(clear)); });
}

// Asks in the same order as SkipGuidedBattle, so the button stands for the lesson that a tap would
// skip. While First_Clear is due, Second_Clear is not looked at.
bool CanSkip() {
    if (IsDue(AfterMaxLevelBattle)) return true;
    const TutorialType stage = IsDue(First_Clear) ? First_Clear : Second_Clear;
    return IsDue(stage) && !FirstStages::IsElsewhere(stage);
}

void SkipGuidedBattle() {
    if (IsDue(AfterMaxLevelBattle))
        Skip({BeforeMaxLevelBattle, MaxLevelBattle}, AfterMaxLevelBattle, BattleTutorial::LeavePrologue);
    else if (IsDue(First_Clear))
        SkipStage(First_1Wave, First_Clear);
    else if (IsDue(Second_Clear))
        SkipStage(Second_1Wave, Second_Clear);
}

}  // namespace lessons

}  // namespace

bool BattleTutorial::IsLeadingPlayer() {
    return PlayerInfo::isTutorial() || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP);
}

// The step is taken before Process is called, so Process works on the new step. Without a current
// tutorial, or with a first stage's lesson that belongs elsewhere, nothing moves.
void BattleTutorial::AdvanceTutorial() {
    AbstractTutorialProcess* tutorial = TutorialManager::CurrentTutorialProcess();
    if (!tutorial || FirstStages::IsElsewhere(tutorial->TutorialType())) return;
    tutorial->StepProcess();
    tutorial->Process(-1);
}

// --- At a wave's start

void BattleTutorial::CheckWaveTutorial() {
    // A current lesson in a tutorial battle shuts out the other three kinds, even if
    // AdvanceTutorial finds nothing to do. Otherwise the first that answers true ends the search,
    // so one wave never opens a story and a page together.
    AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess();
    if (lesson && (battle.IsTutorialBattle() || PlayerInfo::isTutorial())) {
        // A stage that was lost is taught anew.
        if (FirstStages::IsOne(lesson->TutorialType()) && battle.IsFirstWave()) lesson->Init();
        AdvanceTutorial();
    } else if (!TellStory() && !OpenDungeonPage())
        PointAtBonusMonster();
}

// Stories and the bonus monster hint don't count here; a due dungeon page does.
bool BattleTutorial::IsContainsWaveTutorial() const {
    return battle.IsTutorialBattle() || PlayerInfo::isTutorial() || lessons::DuePage(battle);
}

bool BattleTutorial::TellStory() {
    const std::optional<TutorialType> due = lessons::DueStory();
    if (!due) return false;

    // A story not yet begun is started, and one met again on the first wave begins anew. On later
    // waves the step is computed from the wave and not counted up: WaveIndex() 1 gives step 3, and
    // WaveIndex() 2 gives step 4, however often the wave is fought.
    AbstractTutorialProcess* story = TutorialManager::CurrentStoryProcess();
    if (!story)
        TutorialManager::StartTutorial(*due);
    else if (battle.IsFirstWave())
        story->Init();
    else
        story->Step = battle.WaveIndex() + 2;  // No further if a fallen party fights the wave again.
    // Asked for again because StartTutorial may just have made a story current, while the pointer
    // above is still null.
    if (AbstractTutorialProcess* current = TutorialManager::CurrentStoryProcess()) current->Process(-1);
    return true;
}

// A closing page is shown once, although its tutorial is cleared only with the stage.
bool BattleTutorial::OpenDungeonPage() {
    // The saved number stands for all closing pages up to it. With 3 saved, those of dungeons 2
    // and 3 stay shut, and that of dungeon 4 opens and saves 4. Opening pages leave the number
    // alone.
    const lessons::Page* due = lessons::DuePage(battle);
    if (!due) return false;
    if (due->closes) {
        auto& lastShown = UserDataManager::CurrentUserData()->last_stage_tutorial;
        if (lastShown() >= due->dungeon) return false;
        lastShown.Set(due->dungeon);
    }
    GameUI::OpenExplainPopup(due->page);
    return true;
}

// A wave may count a bonus monster and still have no slot to point at. The popup then opens
// without the pointer.
bool BattleTutorial::PointAtBonusMonster() {
    const BattleEnemy& wave = battle.CurrentBattleEnemy();
    if (wave.BonusMobCount() < 1 || !lessons::IsDue(TutorialType::BonusMonster)) return false;
    if (const BattleSquadSlot* monster = wave.BonusMobSlot())
        DungeonGuidePopupState::ClickAnywhereGuide(monster->bar.bsuiObject, 0, -65,
                                                   DungeonGuidePopupState::IndicatorType::CircleArrow);
    GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_BONUS_MONSTER);
    return true;
}

// --- The way out

void BattleTutorial::LeavePrologue() {
    // Static, since it is handed over as a callback when the prologue is skipped; FinishBattle
    // copes with a battle that is already gone. The lent heroes must be cleared before the first
    // heroes are collected, and the first stage is entered last, when everything else has been set
    // up.
    lessons::FinishBattle();
    UnitManager::ClearTutorialHeroes();
    QFMessenger::Instance()->ConnectMessenger(0);
    UnitManager::CollectFirstHeroes();
    if (const Ref<ModuleBuilder> modules = ModuleBuilder::instance()) {
        modules->buildModule(ModuleBuilder::OFFERWALL, true);
        modules->buildModule(ModuleBuilder::CINNABAR, true);
    }
    CinnabarManager::InitializeByUserID();

    FirstStages::Enter(TutorialType::First_Clear);
}

// The object named "Skip" under the HUD is the only record that the button exists. Showing it
// twice therefore makes one button, and hiding it when it isn't there does nothing.
void BattleTutorial::ShowTutorialSkipButton(bool show) {
    GameObject* hud = battle.bundle.battleHUDObject;
    GameObject* holder = hud ? hud->FindOptional("Skip") : nullptr;
    if (holder && !show) holder->DestroyImmediate();
    if (!hud || holder || !show || !lessons::CanSkip()) return;

    GameObject& skip = Util::CreateObjectFromPrefab("Prefabs/TutorialSkipButton");
    // These two names make up the path by which SkipButton finds the control, so they have to
    // change together.
    skip.SetParentKeepLocal(&GameObject::Create("Skip", hud));
    skip.localPosition = {-100, -45, -2000};
    Util::SetLayer_ChildrenObjects(skip, GameUI::uiCommonUI()->layer);
    if (Control* button = SkipButton()) button->onInput.Set(this, &BattleTutorial::OnSkipTutorialBattle);
}

// Looked up anew each time, so no pointer outlives the button or the HUD.
Control* BattleTutorial::SkipButton() const {
    const GameObject* hud = battle.bundle.battleHUDObject;
    return hud ? hud->FindOptional<Control>("Skip/TutorialSkipButton/Button") : nullptr;
}

// A click leaves no flag of its own: OnSkipTutorialBattle disables the control, and that is what
// is read here.
bool BattleTutorial::IsClickedSkipButton() const {
    const Control* button = PlayerInfo::isTutorial() ? SkipButton() : nullptr;
    return button && !button->controlIsEnabled();
}

// The button is disabled first, which also marks it as clicked. Running routines and queued
// tutorial processes are then removed before the skip starts, so the old lesson can't go on beside
// it. Taps under a network error popup are ignored and leave the button usable.
void BattleTutorial::OnSkipTutorialBattle(const POINTER_INFO& pointer) {
    if (!pointer.IsTap() || Game::IsStackedSubGameState(Game::NETWORK_ERROR_ALERT_POPUP_STATE)) return;
    if (pointer.target) pointer.target->SetControlIsEnabled(false);
    GameUI::StopRoutinesAndUnlock();
    TutorialManager::ClearProcessQueue();
    lessons::SkipGuidedBattle();
}

}  // namespace gh
