/*
 * Runs a battle's start in two halves that are joined by a scene load. Begin starts a routine on
 * Game that pays and then loads the scene; Loader later builds the battle in steps and switches to
 * the battle state. Where modes differ, the code asks Mode() for a flag or a hook instead of
 * testing the state. A refusal passes through TurnBack, which stops Game's routines, so that the
 * scene load after the payment is never reached.
 */
#include "battle/setup/BattlePrepareState.h"

#include <utility>

#include "app/Game.h"
#include "app/LoadingUI.h"
#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/BattleStartMode.h"
#include "battle/setup/requests/BattleStartRequests.h"
#include "battle/setup/requests/QFReqBattleFriendSelect.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartyDeck.h"
#include "lobby/GameUIResourceBar.h"
#include "net/ServerReturnCodes.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

// The constructor runs during static initialisation and registers one factory for each row of the
// mode table. The table is constexpr and thus ready by then, whatever the order in which source
// files are initialised.
struct StartStates {
    StartStates() {
        for (const BattleStartMode& mode : BattleStartMode::All())
            RegisterGameStateClass(mode.state, []() -> std::unique_ptr<GameStateObject> {
                return std::make_unique<BattlePrepareState>();
            });
    }
};
const StartStates registered;

}  // namespace

// The cast gives null both for a missing state and for one of another class, so either ends in the
// error.
BattlePrepareState& BattlePrepareState::Of(GAME_STATE id) {
    auto* state = dynamic_cast<BattlePrepareState*>(Game::GetGSO(id));
    if (!state) throw ArgumentError("that game state starts no battle");
    return *state;
}

const BattleStartMode& BattlePrepareState::Mode() const {
    return BattleStartMode::Of(game_state);
}

// --- Paying

RoutineHandle BattlePrepareState::Begin(StartRequest request) const {
    // The routine must belong to Game, since TurnBack cancels it by stopping Game's routines. The
    // request is moved into the routine because it has to outlive this call.
    return Game::Instance()->StartRoutine(PayAndLoad(std::move(request)));
}

Routine BattlePrepareState::PayByItsRoad(StartRequest request) const {
    return Pay(request, Mode().alwaysChecksTimeOut || Game::RSC().general->battle_network_timeout_check_flag >= 1);
}

Routine BattlePrepareState::PayAndLoad(StartRequest request) const {
    co_await PayByItsRoad(request);
    Game::ClearSubGameState(false);
    GameUI::SetVisibleInfoUI(false, true, false);
    SceneLoadState::StartLoadScene(game_state, true, kSceneProgressCeiling);
}

// A lost reply must not cost twice, so the start is sent again only when the server knows nothing of it.
Routine BattlePrepareState::Pay(StartRequest request, bool checksTimeOut) const {
    // The loan comes before the start request, so a hero who is refused or barred costs the player
    // nothing.
    if (const QFNetResultPtr loan = BorrowFriendsHero()) {
        co_await loan->Finished();
        if (!MayFightWithFriendsHero(*loan)) co_return;
    }

    QFNetResultPtr start = checksTimeOut ? request.sendByTimeOut() : request.send();
    co_await start->Finished();
    // Entered when the reply to the start was never processed. If the server says that the battle
    // has not started, the start is sent again and judged anew; on any other answer the loop ends,
    // and that answer stands in for the lost reply in the checks below.
    while (!start->IsPacketProcessFinished) {
        start = QFNetwork::RequestPacketByTimeOutCheck(RequestName<QFReqBattleStateInfo>(), request.name, *start);
        co_await start->Finished();
        if (start->retCode != ServerReturnCodes::FAILURE_BATTLE_IS_NOT_STARTED) break;
        start = request.sendByTimeOut();
        co_await start->Finished();
    }

    // Only the road without a time-out check in BATTLE_START_STATE turns back plainly; the other
    // failures also run the mode's own recovery and fetch the goods again.
    if (start->isSucces)
        InitPacketSuccessed();
    else if (checksTimeOut || game_state != Game::BATTLE_START_STATE)
        InitPacketFailed(*start);
    else
        TurnBack();
}

QFNetResultPtr BattlePrepareState::BorrowFriendsHero() const {
    if (Mode().friendsHero == BattleStartMode::FriendsHero::NotAskedFor) return nullptr;
    if (!PartyDB::Instance().partySet.CurParty().IsExistFriendUnit()) return nullptr;
    return QFNetwork::RequestPacket<QFReqBattleFriendSelect>(Battle::CurrentStage().stage_id);
}

// The friend may have chosen another hero since the party was made.
bool BattlePrepareState::MayFightWithFriendsHero(const QFNetResult& loan) const {
    // The party is checked only after the loan has succeeded, as the restriction must be tested
    // against the hero who was really lent.
    const bool isBarred = loan.isSucces && Mode().friendsHero == BattleStartMode::FriendsHero::BorrowedIfAllowed &&
                          !PartyDeck::CheckRestriction(Battle::CurrentStage(), PartyDB::Instance().partySet.CurParty());
    if (loan.isSucces && !isBarred) return true;
    TurnBack();
    if (isBarred) GameUI::OpenMessagePopupWithTextID("Common_Notice", "PartyDeck_FriendLeaderChange");
    return false;
}

// A result whose next stage was refused still stands, and its buttons count from the stage that it tells about.
void BattlePrepareState::TurnBack() const {
    // This comes first, so that the routine waiting for the payment cannot go on to load the
    // scene.
    Game::Instance()->StopAllRoutines();
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    PartyDB::Instance().partySet.ExcludeHelperToAllParty();
    // A mode with its own refusal handler closes its screens there, so the stage and the party
    // screen are left to it.
    if (Mode().refused) return;
    if (Game::GameState == Game::BATTLE_STATE) BattleInfo::Instance().ReturnToPreviousStage();
    Game::PopSubGameState(Mode().partyScreen, Mode().closesAtOnce);
}

void BattlePrepareState::InitPacketSuccessed() const {
    if (Mode().paid) Mode().paid();
}

void BattlePrepareState::InitPacketFailed(const QFNetResult& failed) const {
    TurnBack();
    if (Mode().refused) Mode().refused(failed.retCode);
    QFNetwork::RequestPacket<QFReqGoodsState>();
}

// --- Building

void BattlePrepareState::ConfigCameraSetting() {
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::NONE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::NONE);
}

// No step begins before the bar has shown the one before it.
Routine BattlePrepareState::Loader() {
    // The order matters: the first step creates the battle that the other three fetch through
    // Battle::Instance().
    const std::pair<std::string_view, std::function<void()>> steps[] = {
        {"load UI bundle, icon assets", [this] { CreateBattle(); }},
        {"load map, slot init", [] { Battle::Instance()->Init(); }},
        {"load BSUI, EF, battle effects", [] { Battle::Instance()->bundle.InitEffectAndUIs(); }},
        {"load char, init special", [this] { LoadFighters(); }},
    };
    SetLoaderValue(std::size(steps));
    for (const auto& [label, work] : steps) {
        GameUI::GoProgressStart();
        work();
        GameUI::GoProgressFinish(label);
        co_await NextFrame();
        co_await Until([] { return !GameUI::isUpdateProgressBar; });
    }
    co_await NextFrame();  // For the full bar to be drawn.
    // Must be set before the state changes, because End destroys a battle that is not marked as
    // loaded.
    isLoaded_ = true;
    Game::SetGameState(Game::BATTLE_STATE);
}

// A lost session may lead to the title before the battle begins.
void BattlePrepareState::End() {
    // The flag is reset as it is read, so that the next start through this same object begins as
    // not loaded.
    if (!std::exchange(isLoaded_, false)) Battle::Destory();
}

void BattlePrepareState::CreateBattle() const {
    Mode().listEnemies ? Mode().listEnemies() : BattleInfo::Instance().MakeBattleDungeonUnitList();
    Battle& battle = Battle::CreateInstance();
    battle.bundle.Init();
    battle.InitializeResource();
}

void BattlePrepareState::LoadFighters() const {
    Battle& battle = *Battle::Instance();
    battle.CharLoad();
    InitSpecial(battle);
}

// A new battle has counted no turns yet.
void BattlePrepareState::InitSpecial(Battle& battle) const {
    // The limit is set before the hook runs, so a mode's prepare can still replace it.
    if (Mode().turnLimit) battle.global_turn_limit_per_wave = Mode().turnLimit();
    if (Mode().prepare) Mode().prepare(battle);
}

void BattlePrepareState::SetLoaderValue(size_t steps) {
    GameUI::totalLoadCount = static_cast<float>(steps);
    GameUI::curLoadCount = 0;
    GameUI::GoProgressInit();
}

// Draws only when the flag is up and lowers it, which lets Loader go on to its next step. With 2
// of 4 steps counted the bar stands at 2 / 4 * 0.7 + 0.3 = 0.65.
void BattlePrepareState::UpdateLoaderProgress() {
    if (!std::exchange(GameUI::isUpdateProgressBar, false)) return;
    LoadingUI::SetProgrss(GameUI::curLoadCount / GameUI::totalLoadCount * 0.7f + kSceneProgressCeiling);
}

}  // namespace gh
