/*
 * Holds what sets one way of starting a battle apart from another: a table with one row per start
 * state, made of flags and plain function pointers. BattlePrepareState looks its row up by state
 * and calls the hooks at fixed moments. paid or refused follows the server's answer; listEnemies,
 * turnLimit and prepare follow in that order while the battle is built. A hook that is left out
 * means the common behaviour, so a new mode names only its differences.
 */
#include "battle/setup/BattleStartMode.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleKind.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/Doppelgangers.h"
#include "battle/setup/Opponents.h"
#include "battle/setup/PrologueFight.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/RankData.h"
#include "features/stages/DungeonDB.h"
#include "features/stages/DungeonRecord.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {
namespace modes {

using enum GAME_STATE;
using enum SUB_GAME_STATE;
using enum BattleStartMode::FriendsHero;

// --- Once the battle is paid for

void PostponeEnergyNotice() {
    // Nothing is scheduled when the player has switched this notice off, or when the energy is
    // already at its limit and has nothing left to recharge.
    const UserStat& stat = UserStat::MyStat();
    if (!UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::AP_RECHARGED_PUSH)) return;
    if (stat.Energy() >= stat.EnergyDefaultLimit()) return;
    // The pending notice is withdrawn before the new one is registered, since the payment has
    // changed the energy that it was based on.
    PushManager::UnRegisterLocalPush(PushManager::PUSH_TYPE::AP_RECHARGED);
    PushManager::RegisterLocalPush(PushManager::PUSH_TYPE::AP_RECHARGED);
}

void StartClock() {
    // A kind of battle that keeps no clear times gives null and is passed over.
    if (DungeonRecord* clock = Battle::Kind().ClearTimes()) clock->StartRecording();
}

// --- When the tower refuses

constexpr SUB_GAME_STATE kTowerParty = TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE,
                         kTower = TOWER_OF_TREASURE_UI_POPUP_STATE;

// Checks the stack first, so that callers may name a screen that is not open.
void CloseIfOpen(SUB_GAME_STATE popup) {
    if (Game::IsStackedSubGameState(popup)) Game::PopSubGameState(popup, false);
}

// Whatever the answer is: the party screen has been locked since the start.
void RefreshTowerAndClose(std::vector<SUB_GAME_STATE> popups, GameUI::Action then = {}) {
    // The callback runs after this function has returned, so it holds copies of the list and of
    // the follow-up.
    QFNetwork::RequestPacket<QFReqTowerState>()->delSuccessCallback = [=](QFNetResult&) {
        std::ranges::for_each(popups, CloseIfOpen);
        if (then) then();
    };
}

// Outside a battle the refresh and the toast start at once, and the given screens close when the
// reply comes. Inside one the player first gets a message, and its callback starts the refresh;
// the given list is then not used, as the party screen and the pause screen are the ones to close.
void LeaveResetHell(std::vector<SUB_GAME_STATE> popups) {
    if (Game::GameState != Game::BATTLE_STATE) {
        RefreshTowerAndClose(std::move(popups));
        GameUI::ToastPopupMessegeWithTextID("TowerBattleStartState_FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT");
        return;
    }
    GameUI::OpenMessagePopupWithTextID(
        "Common_Notice", "TowerBattleStartStatetowerReplay_FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT", [] {
            RefreshTowerAndClose({kTowerParty, BATTLE_PAUSE_POPUP}, [] {
                // The battle is looked up only when the reply is in, as it may have gone in the
                // meantime.
                if (Battle* battle = Battle::Instance()) battle->BattleEnd();
            });
        });
}

// Sorts the refusals by how much of the tower's data they make stale. A cleared tower only closes
// the party screen; a wrong floor or a reset also asks for the tower's state; an unlisted code
// marks that data for a later update.
void RecoverTower(int32_t code) {
    using Code = ServerReturnCodes;
    switch (code) {
        case Code::FAILURE_BATTLE_TOWER_ALL_CLEAR: CloseIfOpen(kTowerParty); break;
        case Code::FAILURE_BATTLE_TOWER_WRONG_FLOOR:
        case Code::FAILURE_BATTLE_TOWER_RESET:
            CloseIfOpen(kTowerParty);
            QFNetwork::RequestPacket<QFReqTowerState>()->delSuccessCallback = [](QFNetResult& refresh) {
                // The tower's own screen closes only after a successful refresh; when that fails,
                // it stays open.
                if (refresh.isSucces) CloseIfOpen(kTower);
            };
            break;
        case Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL:
        case Code::FAILURE_NOT_EXIST_STAGE_STATE_TOWER_HELL_SERVER:
        // Both hell cases return instead of breaking, because LeaveResetHell ends a running battle
        // itself, after its message, and the shared ending below would cut that short.
        case Code::FAILURE_STAGE_TOWER_HELL_SERVER_ENEMY_INFO_INIT: return LeaveResetHell({kTowerParty, kTower});
        case Code::FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT: return LeaveResetHell({kTowerParty});
        default: DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower); CloseIfOpen(kTowerParty);
    }
    // A floor that was begun anew from the pause screen is given up by now.
    if (Game::IsStackedSubGameState(BATTLE_PAUSE_POPUP) && Battle::Instance()) Battle::Instance()->BattleEnd();
}

// --- While the battle is built

void ListOpponentsParty() {
    // The opponent's party is taken from the first wave alone.
    BattleInfo::Instance().MakeBattleDungeonUnitListForGuildBattle(0);
}

void ListDoppelgangers() {
    // The wave has to be replaced before the list is made, because the list is drawn from the
    // waves.
    Doppelgangers::ReplaceFirstWave();
    BattleInfo::Instance().MakeBattleDungeonUnitList();
}

int32_t ArenaLimit() {
    return RankData::Instance().arenaTurnLimit;
}

// Each field gives a plain function of its own, which a constexpr table can point to. The value is
// read when the battle is built, not when the table is made, so it follows the data loaded by
// then.
template <int32_t GeneralProtocol::* limit>
int32_t Limit() {
    return (*Game::RSC().general).*limit;
}

// clang-format off
constexpr BattleStartMode kTable[] = {
    {.state = BATTLE_START_STATE, .friendsHero = Borrowed, .paid = PostponeEnergyNotice},
    {.state = TOWER_BATTLE_START_STATE, .alwaysChecksTimeOut = true, .refused = RecoverTower},

    {.state = EQUIPMENT_BATTLE_START_STATE, .friendsHero = BorrowedIfAllowed, .paid = StartClock},
    {.state = MYTHOLOGY_EQUIPMENT_BATTLE_START_STATE, .friendsHero = BorrowedIfAllowed, .paid = StartClock},
    {.state = JEWEL_BATTLE_START_STATE, .friendsHero = BorrowedIfAllowed, .paid = StartClock},
    {.state = PET_BATTLE_START_STATE, .friendsHero = BorrowedIfAllowed, .paid = StartClock},
    {.state = RUNE_BATTLE_START_STATE, .partyScreen = RUNE_PARTY_SELECT_POPUP_STATE,
     .turnLimit = Limit<&GeneralProtocol::runedungeon_timelimit>},
    {.state = EVENT_BATTLE_START_STATE},
    {.state = UNIT_ADVANCE_BATTLE_START_STATE, .listEnemies = ListDoppelgangers},

    {.state = PVP_BATTLE_START_STATE, .listEnemies = ListOpponentsParty, .turnLimit = ArenaLimit,
     .prepare = Opponents::PreparePVP},
    {.state = GUILD_BATTLE_START_STATE, .partyScreen = GUILD_BATTLE_PARTY_SELECT_POPUP_STATE,
     .alwaysChecksTimeOut = true, .paid = Opponents::TellGuildOfAttack, .listEnemies = ListOpponentsParty,
     .turnLimit = Limit<&GeneralProtocol::guild_battle_turn_limit>, .prepare = Opponents::PrepareGuild},
    {.state = GUILD_VIRTUAL_BATTLE_START_STATE, .partyScreen = GUILD_VIRTUAL_BATTLE_PARTY_SELECT_POPUP_STATE,
     .alwaysChecksTimeOut = true, .listEnemies = ListOpponentsParty,
     .turnLimit = Limit<&GeneralProtocol::guild_battle_turn_limit>, .prepare = Opponents::PrepareVirtualGuild},

    {.state = TUTORIAL_BATTLE_START_STATE, .listEnemies = PrologueFight::ListEnemies,
     .prepare = PrologueFight::BeginLesson},
    {.state = WORLD_BATTLE_START_STATE, .turnLimit = Limit<&GeneralProtocol::turn_limit_boss_raid>,
     .prepare = Opponents::PrepareWorldBoss},
    {.state = WORLD_RAID_BATTLE_START_STATE, .partyScreen = WORLD_RAID_PARTY_SELECT_UI_POPUP_STATE,
     .closesAtOnce = false, .alwaysChecksTimeOut = true, .turnLimit = Limit<&GeneralProtocol::turn_limit_world_boss_raid>},
};
// clang-format on

constexpr BattleStartMode kPlain;

}  // namespace modes
}  // namespace

// The plain mode is not among these rows, so no state is registered for it.
std::span<const BattleStartMode> BattleStartMode::All() {
    return modes::kTable;
}

// A state without a row gets the plain mode, so callers always receive a usable reference. Both it
// and the rows are static, and the reference stays valid.
const BattleStartMode& BattleStartMode::Of(GAME_STATE state) {
    const auto mode = std::ranges::find(modes::kTable, state, &BattleStartMode::state);
    return mode == std::end(modes::kTable) ? modes::kPlain : *mode;
}

}  // namespace gh
