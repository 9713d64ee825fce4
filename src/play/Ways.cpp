#include "play/Ways.h"

#include "app/Game.h"
#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "engine/words/TextView.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/StoryPlace.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UINormalDungeon.h"
#include "lobby/InterruptActionManager.h"
#include "lobby/PlayState.h"
#include "play/BattleTeller.h"
#include "play/Pace.h"
#include "play/Walk.h"

namespace gh::Walk {
namespace {

// In seconds of the game's clock.
constexpr double kLongestBattle = 3'600;
constexpr double kGlance = 1.5;  // For the map to glide, or a result to begin its next step.

constexpr std::string_view kTouchToStart = "Title/Start_Button";

void Demand(bool isFree, std::string_view goal) {
    if (!isFree) throw BlockedError(Format("The way to the {0} is blocked.", goal));
}

bool IsPopupOpen() {
    return Game::IsStarted() && Game::CountSubGameStateStack() > 0;
}

bool IsOnTop(SUB_GAME_STATE popup) {
    return IsPopupOpen() && Game::TopSubGameState() == popup;
}

// A look over the whole screen takes longer than a frame, so it has one now and then.
void TapWhenThere(std::string_view path, std::string_view goal) {
    constexpr double kBetweenLooks = 0.1;
    const Control* control = nullptr;
    double nextLook = 0;
    const auto isThere = [&] {
        if (Time::ExactRealtime() < nextLook) return false;
        nextLook = Time::ExactRealtime() + kBetweenLooks;
        control = TextView::FindControl(path);
        return control != nullptr;
    };
    Demand(RunUntil(kPatience, isThere), goal);
    Finger::Tap(control->Object());
}

// --- Into the game

bool IsAtTitle() {
    return Game::GameState == Game::TITLE_STATE && TextView::FindControl(kTouchToStart);
}

bool IsInVillage() {
    return PlayState::IsPlaying() && !SceneLoadState::IsLoading();
}

// Takes the suggested server.
void Enter(std::string_view goal, bool (*isThere)()) {
    while (!isThere()) {
        Demand(RunUntil(kPatience, [&] { return isThere() || IsPopupOpen() || IsAtTitle(); }), goal);
        if (isThere()) return;
        if (!IsPopupOpen()) {
            TapWhenThere(kTouchToStart, goal);
            continue;
        }
        Settle();
        Demand(IsOnTop(Game::SERVER_SELECT_POPUP_STATE), goal);
        TapWhenThere("Popup/Confirm_Button", goal);
    }
}

// Whatever greets a player who has logged in would stand in the way of the next step.
void EnterVillage() {
    Enter("village", IsInVillage);
    InterruptActionManager::IsFirstLogin = false;
    RunFor(kGlance);
    if (IsOnTop(Game::COMBINE_ATTENDANCE_POPUP_STATE)) Finger::Back();
}

// --- Over the map

// The story's last when all are cleared.
const Stage& NextStage() {
    const Stage* stage = nullptr;
    for (int difficulty = 1; difficulty <= 3 && (!stage || stage->ClearStage); ++difficulty)
        stage = DungeonDB::Instance().dungeonSet.GetLastNotClearedStage(DUNGEON_CATEGORY::NORMAL, difficulty);
    Demand(stage, "stage");
    return *stage;
}

// What has newly opened is announced over the map until the player touches it, and may then be explained.
void AwaitBareMap() {
    constexpr int kMostNotices = 50;  // "Next stage" can clear the whole story without showing the map.
    for (int notices = 0; notices < kMostNotices; ++notices) {
        Settle();
        RunFor(kGlance);
        if (!IsOnTop(Game::DUNGEON_MODE_OPEN_DISPLAY_POPUP_STATE) && !IsOnTop(Game::EXPLAIN_POPUP)) break;
        Finger::TapAt(Screen::Size() / 2);
    }
    Demand(IsOnTop(WorldMapUIPopupState::kId), "map");
}

// A finished quest shows the list of quests over the village.
void PutQuestsAway() {
    for (int popups = 0; popups < 3 && Game::IsStackedSubGameState(Game::BEGINNER_GUIDE_POPUP_STATE); ++popups) {
        Finger::Back();
        RunFor(kGlance);
    }
}

void OpenMapAt(DungeonDifficult difficulty) {
    PutQuestsAway();
    if (!IsPopupOpen()) TapWhenThere("01NormalDungeonButton", "map");
    AwaitBareMap();
    const auto& map = Game::Popup<WorldMapUIPopupState>();
    if (map.IsStageListOpen()) Finger::Back();
    if (map.currentDifficult == difficulty) return;
    constexpr std::string_view kFaces[] = {"DifficultButton/Normal", "DifficultButton/Hard", "DifficultButton/Hell"};
    TapWhenThere(kFaces[static_cast<int>(map.currentDifficult)], "map");
    TapWhenThere(Format("Button_Difficult/Button/{0:00}", static_cast<int>(difficulty) + 1), "map");
    RunUntil(kPatience, [&] { return !map.IsChangingDiff(); });
    AwaitBareMap();
}

void ChooseStage(const Stage& stage) {
    const StoryPlace place = StoryPlace::Of(stage.dungeon_id);
    OpenMapAt(place.difficulty);
    const UINormalDungeon* dungeon = UINormalDungeon::At(place);
    Demand(dungeon, "dungeon");
    const GameObject& door = dungeon->Object().Get("Dungeon");
    RunUntil(kPatience, [&] { return door.Get<Control>("").AcceptsInput(); });  // The map glides.
    Finger::Tap(door, Finger::Scroll::IntoView);
    RunFor(kGlance);

    const GameObject* row = UIDungeon::StageList()->ShowStageAt(DungeonSet::GetStageIndex(*place.Row(), stage));
    Demand(row, "stage");
    Finger::Tap(row->Get("DungeonList"));
    Settle();
    if (IsOnTop(Game::GAME_GUIDE_POPUP_STATE)) Finger::Back();  // It opens by itself, once.
    Settle();
    Demand(IsOnTop(Game::PARTY_SELECT_UI_POPUP_STATE), "stage");
}

// --- Through the battle

bool BattleIsIn(BATTLE_STATE state) {
    return Battle::Instance() && Battle::Instance()->state == state;
}

void SwitchToFullAuto() {
    if (Battle::AutoBattleStart == AutoStartState::None) TapWhenThere("BattleUIAutoBT/OFF", "battle");
    if (Battle::AutoBattleStart == AutoStartState::SkillAuto) TapWhenThere("BattleUIAutoBT/SAUTO", "battle");
}

// Spends no crystals on a lost battle.
void Fight() {
    BattleTeller teller(Log::Info);
    const auto isJudged = [&] {
        teller.Look();
        return BattleIsIn(BATTLE_STATE::JUDGE);
    };
    RunUntil(kLongestBattle, [&] { return isJudged() || IsPopupOpen(); });
    if (IsOnTop(Game::BATTLE_CONTINUE)) TapWhenThere("Cancel_Button", "result");
    Demand(RunUntil(kPatience, isJudged), "result");
}

// Up to its buttons, or to a popup that waits for the player.
void WatchResult() {
    constexpr int kMostTaps = 20;
    for (int taps = 0; taps < kMostTaps && BattleIsIn(BATTLE_STATE::JUDGE); ++taps) {
        Finger::TapAt(Screen::Size() / 2);
        RunFor(kGlance);
    }
    Demand(BattleIsIn(BATTLE_STATE::RESULT), "result");
    const BattleResult& result = Battle::Instance()->result;
    RunUntil(kPatience, [&] {
        return !BattleIsIn(BATTLE_STATE::RESULT) || IsPopupOpen() ||
               result.ani_state == BattleResult::RESULT_ANI_STATE::END;
    });
    RunFor(kGlance);
    Settle();
}

}  // namespace

void GoTo(std::string_view goal) {
    if (goal == "title") return Enter(goal, IsAtTitle);
    if (goal == "village") return EnterVillage();
    if (goal != "result") throw BlockedError("The way leads to \"title\", to \"village\" or to \"result\".");
    GoToBattle();
    Fight();
    WatchResult();
}

void GoToBattle() {
    if (!IsOnTop(WorldMapUIPopupState::kId)) EnterVillage();
    ChooseStage(NextStage());
    TapWhenThere("Start_Button", "battle");
    Demand(RunUntil(kPatience, [] { return Game::GameState == Game::BATTLE_STATE; }), "battle");
    SwitchToFullAuto();
}

}  // namespace gh::Walk
