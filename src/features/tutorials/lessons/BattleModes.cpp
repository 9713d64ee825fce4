// The way to the tower, the world boss, the world raid and the arena.

#include "app/Game.h"
#include "data/schema/DungeonRows.h"
#include "engine/scene/GameObject.h"
#include "features/arena/ArenaDefence.h"
#include "features/arena/ArenaInfo.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "net/QFNetwork.h"

namespace gh::lessons {
namespace {

using enum DUNGEON_CATEGORY;

// The rest of the step follows when the server agrees, and does not tell that the feature has closed meanwhile.
// Otherwise the page says what comes later, and ends the lesson with the step after the next.
template <class Request>
Act AskOrExplain(bool (*isPlayable)(), EXPLAIN_STATE pageOfRefusal) {
    return [=](AbstractTutorialProcess& lesson, const Act::Next& next) {
        QFNetwork::RequestPacket<Request>()->delSuccessCallback =
            [=, lesson = lesson.weak_from_this()](const QFNetResult& result) {
                const auto kept = lesson.lock();
                if (!kept || (result.isSucces && isPlayable())) return next();
                kept->StepProcess();
                GameUI::OpenExplainPopup(pageOfRefusal);
            };
    };
}

Act ExplainUnless(bool (*isPlayable)(), EXPLAIN_STATE pageOfClosed) {
    return [=](AbstractTutorialProcess& lesson) {
        if (isPlayable()) return true;
        lesson.StepProcess();
        GameUI::OpenExplainPopup(pageOfClosed);
        return false;
    };
}

// --- The tower

const Lesson TreasureTowerProcess({.type = TreasureTower, .kind = Forced, .total = 7, .start = FromResult},
                                  OpeningAt(TOWER_OF_TREASURE, TUTO_TREASURE_TOWER_MENU),
                                  {
                                      {5, SelectOnMap(TOWER_OF_TREASURE), RunOn},
                                      {6, Lock, AwaitTop(TOWER_OF_TREASURE_UI_POPUP_STATE),
                                       Explain(TUTO_TREASURE_TOWER_MENU_COMPLETED)},
                                      {7, Clear(TreasureTower), StepOn},
                                  });

TowerOfTreasureUIPopupState& Tower() {
    return Game::Popup<TowerOfTreasureUIPopupState>();
}

int32_t FromResultOrMap() {
    return HasLeftBattle() && Game::IsStackedSubGameState(WORLD_MAP_UI_POPUP_STATE) ? 4 : FromResult();
}

// The news leave the player in the tower. The tower's screen begins this lesson too, and leads it from the fourth step
// to the fifth.
const Lesson TreasureTowerHardProcess(
    {.type = TreasureTowerHard, .kind = Forced, .total = 8, .start = FromResultOrMap},
    {
        {1, StepOn, [] { TutorialOpenDisplayPopupState::OpenPopup(TutorialOpenType::TowerHard, {}); }},
        FollowIcon(),
        {3, Lock, Open(WORLD_MAP_UI_POPUP_STATE), PointOnMap(TOWER_OF_TREASURE)},
        {4, SelectOnMap(TOWER_OF_TREASURE)},
        {5, Lock, AwaitTop(TOWER_OF_TREASURE_UI_POPUP_STATE), Explain(TUTO_TREASURE_TOWER_HARD_MODE_MENU)},
        {6, PointAt(InPopup(TOWER_OF_TREASURE_UI_POPUP_STATE, "TowerDungeonSelectUI/Mode_Button"))},
        {7, [] { Tower().SetTutorialGoToHardMode(); },
         PointAt(InPopup(TOWER_OF_TREASURE_UI_POPUP_STATE, "TowerDungeonSelectUI/ModeSelect_Button/02"))},
        {8, AwaitClear(TreasureTowerHard), [] { Tower().CommonTransitionMode(TowerInfoDB::HARD); }, Lock, Pause(1),
         Explain(TUTO_TREASURE_TOWER_HARD_MODE_COMPLETED)},
    });

// --- The two bosses, between which the player chooses

// The button of an entry that is shown: open or closed.
Target Entry(int number) {
    return [number] {
        const GameObject& buttons = Game::GetSubGSO(WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE)
                                        ->Get(Format("DungeonList/EquipDungeonListItem{0}/04Button", number));
        GameObject& open = buttons.Get("Button_On");
        return open.ActiveSelf() ? &open : &buttons.Get("Button_Off");
    };
}

const Lesson BossraidProcess(
    {.type = Worldboss, .kind = Forced, .total = 8, .start = FromResult}, OpeningAt(WORLD_BOSS, TUTO_WORLDBOSS_MENU),
    {
        {5, Lock, Open(WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE), AwaitTop(WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE),
         PointAt(Entry(1))},
        {6, ExplainUnless(WorldBossInfo::IsBossPlayable, TUTO_WORLDBOSS_MENU_COMPLETED_2),
         AskOrExplain<QFReqBossUserState>(WorldBossInfo::IsBossPlayable, TUTO_WORLDBOSS_MENU_COMPLETED_2),
         [] { Game::Popup<WorldBossDungeonSelectPopupState>().GoToWorldBoss(); }, RunOn},
        {7, Lock, AwaitTop(WORLD_BOSS_UI_POPUP_STATE), Explain(TUTO_WORLDBOSS_MENU_COMPLETED_1)},
        {8, AwaitClear(Worldboss), RunOn},
    });

// It is recorded before its last page, so a refusal just ends it.
const Lesson WorldRaidProcess(
    {.type = WorldRaid, .kind = Forced, .total = 6, .start = FromResult}, OpeningAt(WORLD_BOSS, TUTO_WORLDRAID_MENU),
    {
        {5, Lock, Clear(WorldRaid), Ask<QFReqRaidUserState>(7), Open(WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE),
         AwaitTop(WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE), Explain(TUTO_WORLDRAID_MENU_COMPLETED)},
        {6, ShowAt(Entry(2), {Indicator::Arrow})},
    });

// --- The arena

// Whoever has no defence yet is defended by the hero that represents the player. The next act follows once the server
// knows.
void AwaitDefence(const AbstractTutorialProcess&, const Act::Next& next) {
    if (!ArenaDefence::IsEmpty()) return next();
    ArenaDefence::Parties before = ArenaDefence::Copy();
    ArenaDefence::LetRepresentativeStandIn();
    ArenaDefence::Save(std::move(before), [next](bool) { next(); });
}

const Lesson ArenaProcess({.type = Arena, .kind = Forced, .total = 7, .start = FromResult},
                          OpeningAt(PVP, TUTO_ARENA_MENU),
                          {
                              {5, ExplainUnless(ArenaInfo::IsArenaPlayable, TUTO_ARENA_MENU_COMPLETED_2), AwaitDefence,
                               ExplainUnless([] { return !ArenaDefence::IsEmpty(); }, TUTO_ARENA_MENU_COMPLETED_2),
                               AskOrExplain<QFReqPVPUserState>(ArenaInfo::IsArenaPlayable, TUTO_ARENA_MENU_COMPLETED_2),
                               SelectOnMap(PVP), RunOn},
                              {6, Lock, AwaitTop(ARENA_UI_POPUP_STATE), Explain(TUTO_ARENA_MENU_COMPLETED_1)},
                              {7, AwaitDefence, Clear(Arena), RunOn},
                          });

}  // namespace
}  // namespace gh::lessons
