#include "data/GameDBManager.h"

#include <cstdint>

#include "app/Game.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/ArenaInfo.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqCommonPVPRankStateTop.h"
#include "features/arena/requests/QFReqPVPMatchLogList.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/requests/QFReqPVPRankStateFriend.h"
#include "features/arena/requests/QFReqPVPUserState.h"
#include "features/dungeons/requests/FarmingStateRequests.h"
#include "features/events/EventDB.h"
#include "features/exploration/ExploreDB.h"
#include "features/heroes/UnitDB.h"
#include "features/items/ItemDB.h"
#include "features/items/TicketDB.h"
#include "features/parties/PartyDB.h"
#include "features/secret/SecretDB.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/PostDB.h"
#include "features/social/UserDB.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/WorldBossInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "net/Refusals.h"

namespace gh {
namespace {

// A sub-cache and the request that fills it.
template <class Cache>
struct Refresh {
    Cache::SubDB subDB;
    QFNetResultPtr (*send)();
};

// None while it rests after a refusal, of which the player is not to hear: nobody waits for the answer.
template <class Request>
QFNetResultPtr Send(SERVER_TYPE server, auto... arguments) {
    if (Refusals::Instance().Rests(RequestName<Request>())) return nullptr;
    Refusals::Instance().NoteTold(RequestName<Request>());
    return QFNetwork::RequestPacketByUnLockServerId<Request>(server, arguments...);
}

template <class Request>
QFNetResultPtr Send() {
    return Send<Request>(SERVER_TYPE::DEFAULT_SERVER);
}

QFNetResultPtr SendCurrentOpponents() {
    return Send<QFReqPVPMatchUserList>(SERVER_TYPE::DEFAULT_SERVER, 0);
}

QFNetResultPtr SendTopRanks() {
    return Send<QFReqCommonPVPRankStateTop>(QFServerManager::GetCurrentGuildServer());
}

constexpr Refresh<RankData> kArena[] = {
    {RankData::SubDB::State, Send<QFReqPVPUserState>},
    {RankData::SubDB::MatchingList, SendCurrentOpponents},
    {RankData::SubDB::MatchingLogList, Send<QFReqPVPMatchLogList>},
    {RankData::SubDB::RankTop, SendTopRanks},
    {RankData::SubDB::RankPrevTop, SendTopRanks},
    {RankData::SubDB::RankFriend, Send<QFReqPVPRankStateFriend>},
};

constexpr Refresh<BossRaidInfo> kWorldBoss[] = {
    {BossRaidInfo::SubDB::State, Send<QFReqBossUserState>},
    {BossRaidInfo::SubDB::MatchBossList, Send<QFReqBossMatchBossList>},
    {BossRaidInfo::SubDB::RankTop, Send<QFReqBossRankStateTop>},
    {BossRaidInfo::SubDB::RankFriend, Send<QFReqBossRankStateFriend>},
};

constexpr Refresh<SecretDB> kSecretDungeons[] = {
    {SecretDB::SubDB::State, Send<QFReqSecretStageList>},
    {SecretDB::SubDB::EventState, Send<QFReqSecretStageEventList>},
};

constexpr Refresh<DungeonDB> kDungeons[] = {
    {DungeonDB::SubDB::Equipment, Send<QFReqFarmingEquipmentState>},
    {DungeonDB::SubDB::Jewel, Send<QFReqFarmingJewelState>},
    {DungeonDB::SubDB::Tower, Send<QFReqTowerState>},
    {DungeonDB::SubDB::Pet, Send<QFReqFarmingPetState>},
    {DungeonDB::SubDB::MythologyEquipment, Send<QFReqFarmingMythologyEquipmentState>},
    {DungeonDB::SubDB::Rune, Send<QFReqFarmingRuneState>},
    {DungeonDB::SubDB::Event, Send<QFReqFarmingEventState>},
    {DungeonDB::SubDB::UnitAdvance, Send<QFReqFarmingAdvancesState>},
};

constexpr Refresh<UserDB> kFriends[] = {
    {UserDB::SubDB::RequestRecvList, Send<QFReqFriendRequestRecvList>},
};

// Sends the request of the first sub-cache that is missing; none when all are there.
template <class Cache, size_t count>
QFNetResultPtr SendFirstMissing(const Refresh<Cache> (&order)[count]) {
    const Cache& cache = Cache::Instance();
    for (const auto& [subDB, send] : order) {
        if (!cache.IsbExist(subDB) || cache.IsbNeedUpdateImmediately(subDB)) return send();
    }
    return nullptr;
}

QFNetResultPtr SendForGameModes(GameDBManager::PlayableModes playable) {
    QFNetResultPtr request;
    if (playable.arena) request = SendFirstMissing(kArena);
    if (!request && playable.worldBoss) request = SendFirstMissing(kWorldBoss);
    if (!request) request = SendFirstMissing(kSecretDungeons);
    return request ? request : SendFirstMissing(kDungeons);
}

template <class Cache>
void SetPeriod(typename Cache::SubDB subDB, int32_t seconds) {
    Cache::Instance().SetMaxTimer(subDB, static_cast<float>(seconds));
}

template <class... Caches>
void UpdateTimersOf() {
    (Caches::Instance().UpdateTimer(), ...);
}

}  // namespace

const ResetAtRunEnd GameDBManager::reset_(sendDelayTimer, bUseManager);

void GameDBManager::Init() {
    sendDelayTimer = 0;
}

void GameDBManager::SetupManagerbyRSC() {
    const GameDBProtocol* settings = Game::RSC().game_db.Get();
    if (!settings) return;
    bUseManager = settings->manager_on != 0;
    SetPeriod<DungeonDB>(DungeonDB::SubDB::Tower, settings->dungeon_db_tower);
    SetPeriod<UserDB>(UserDB::SubDB::FriendList, settings->friend_db_list);
    SetPeriod<RankData>(RankData::SubDB::State, settings->rank_db_state);
    // In spite of its name, this value leaves the period of MatchingList alone.
    SetPeriod<RankData>(RankData::SubDB::RankInfo, settings->rank_db_matching_list);
    SetPeriod<RankData>(RankData::SubDB::MatchingLogList, settings->rank_db_matching_log_list);
    SetPeriod<RankData>(RankData::SubDB::RankTop, settings->rank_db_rank_top);
    SetPeriod<RankData>(RankData::SubDB::RankFriend, settings->rank_db_rank_friend);
    SetPeriod<BossRaidInfo>(BossRaidInfo::SubDB::State, settings->boss_db_state);
    SetPeriod<BossRaidInfo>(BossRaidInfo::SubDB::RankTop, settings->boss_db_rank_top);
    SetPeriod<BossRaidInfo>(BossRaidInfo::SubDB::RankFriend, settings->boss_db_rank_friend);
    SetPeriod<EventDB>(EventDB::SubDB::FixEvent, settings->event_db_fix);
}

void GameDBManager::UpdateTimer() {
    UpdateTimersOf<UnitDB, DungeonDB, SecretDB, ExploreDB, UserDB, AmbrelUserDB, ItemDB, PartyDB, PostDB, TicketDB,
                   RankData, BossRaidInfo, EventDB>();
}

void GameDBManager::UpdateManager() {
    UpdateTimer();
    if (!QFNetwork::PacketQueue.empty() || QFNetwork::FailedPacket) return;

    sendDelayTimer += Game::IntervalGameLoopTime;
    if (sendDelayTimer <= DelayTime) return;
    sendDelayTimer = 0;

    if (Game::Logout_Seq != Game::LOGOUT_SEQ_NULL) return;
    if (Game::GameState != Game::PLAY_STATE && Game::GameState != Game::BATTLE_STATE) return;
    const PlayableModes playable{.arena = ArenaInfo::IsArenaOpen() && ArenaInfo::IsArenaPlayable(),
                                 .worldBoss = WorldBossInfo::IsBossOpen() && WorldBossInfo::IsBossPlayable()};
    if (!Refusals::Instance().AskNext()) SendDBPacket(playable);
}

void GameDBManager::SendDBPacket(PlayableModes playable) {
    if (!bUseManager || !SendForGameModes(playable)) SendFirstMissing(kFriends);
}

}  // namespace gh
