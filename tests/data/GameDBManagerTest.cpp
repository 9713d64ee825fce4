#include "data/GameDBManager.h"

#include "app/Game.h"
#include "data/QFReqGetRscVersion.h"
#include "data/schema/ClientRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "features/arena/RankData.h"
#include "features/social/UserDB.h"
#include "standin/player/Refusal.h"
#include "standin/rules/Arena.h"
#include "support/NetTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class GameDBManagerTest : public NetTest {
protected:
    // Without a defence the arena would have the client make one first.
    GameDBManagerTest() {
        server.WithPlayer([](StandIn::Player& player) { player.parties[StandIn::kArenaDefence].members = {101}; });
    }

    static void Configure(const GameDBProtocol& settings) {
        *Game::RSC().game_db = settings;
        GameDBManager::SetupManagerbyRSC();
    }

    // The requests of so many turns of the scheduler, with all modes playable.
    std::vector<std::string> Refresh(int turns) {
        for (int i = 0; i < turns; ++i) {
            GameDBManager::SendDBPacket({true, true});
            RunRequests();
            EXPECT_FALSE(ErrorDialogText());
        }
        return TakeSentApis();
    }

    // Whether a tick in this state queues a request. No frame passes, so the state's own loop does not join in.
    static bool TickSends(GAME_STATE state, float seconds) {
        const GAME_STATE before = std::exchange(Game::GameState, state);
        const size_t queued = QFNetwork::PacketQueue.size();
        Game::IntervalGameLoopTime = seconds;
        GameDBManager::UpdateManager();
        Game::GameState = before;
        return QFNetwork::PacketQueue.size() > queued;
    }
};

TEST_F(GameDBManagerTest, FetchesWhatIsMissingInAFixedOrder) {
    EXPECT_THAT(
        Refresh(22),
        ElementsAre("QFReqPVPUserState", "QFReqPVPMatchUserList", "QFReqPVPMatchLogList", "QFReqCommonPVPRankStateTop",
                    "QFReqPVPRankStateFriend", "QFReqBossUserState", "QFReqBossMatchBossList", "QFReqBossRankStateTop",
                    "QFReqBossRankStateFriend", "QFReqSecretStageList", "QFReqSecretStageEventList",
                    "QFReqFarmingEquipmentState", "QFReqFarmingJewelState", "QFReqTowerState", "QFReqFarmingPetState",
                    "QFReqFarmingMythologyEquipmentState", "QFReqFarmingRuneState", "QFReqFarmingEventState",
                    "QFReqFarmingAdvancesState", "QFReqFriendRequestRecvList"));

    // Of what is merely stale, only the urgent is fetched.
    RankData::Instance().SetNeedUpdate(RankData::SubDB::State);
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestRecvList);
    EXPECT_THAT(Refresh(2), ElementsAre("QFReqFriendRequestRecvList"));
}

TEST_F(GameDBManagerTest, WhatIsRefusedHoldsUpOnlyItsGroup) {
    for (const auto* api : {"QFReqPVPUserState", "QFReqBossUserState"}) server.FailNext(api, StandIn::kBadRequest);
    EXPECT_THAT(Refresh(3), ElementsAre("QFReqPVPUserState", "QFReqBossUserState", "QFReqSecretStageList"));
    Time::SkipRealtime(60);
    EXPECT_THAT(Refresh(1), ElementsAre("QFReqPVPUserState"));
}

TEST_F(GameDBManagerTest, SwitchedOffItStillFetchesFriendRequests) {
    Configure({});
    EXPECT_THAT(Refresh(3), ElementsAre("QFReqFriendRequestRecvList"));
}

TEST_F(GameDBManagerTest, WaitsForAnIdleTransportInTheVillageOrInBattle) {
    EXPECT_FALSE(TickSends(Game::GAMEINIT_STATE, 1));
    Game::Logout_Seq = Game::LOGOUT_SEQ_START;
    EXPECT_FALSE(TickSends(Game::PLAY_STATE, 1));
    Game::Logout_Seq = Game::LOGOUT_SEQ_NULL;

    QFNetwork::RequestPacket<QFReqGetRscVersion>();
    EXPECT_FALSE(TickSends(Game::PLAY_STATE, 1));
    RunRequests();

    EXPECT_FALSE(TickSends(Game::PLAY_STATE, 0.25f));
    EXPECT_FALSE(TickSends(Game::PLAY_STATE, 0.25f));
    EXPECT_TRUE(TickSends(Game::PLAY_STATE, 0.25f));
    EXPECT_EQ(QFNetwork::LockCount(), 0);
    RunRequests();
    EXPECT_TRUE(TickSends(Game::BATTLE_STATE, 1));
}

TEST_F(GameDBManagerTest, ThePeriodsComeFromTheStaticData) {
    using enum RankData::SubDB;
    GameDBProtocol settings;
    settings.rank_db_matching_list = 5;
    settings.rank_db_rank_top = 6;
    Configure(settings);
    RankData& arena = RankData::Instance();
    for (const auto subDB : {MatchingList, RankTop, RankFriend, RankInfo}) arena.SetExist(subDB);

    TickSends(Game::GAMEINIT_STATE, 5);
    EXPECT_TRUE(arena.IsbNeedUpdate(RankInfo));
    EXPECT_FALSE(arena.IsbNeedUpdate(RankTop));
    TickSends(Game::GAMEINIT_STATE, 1);
    EXPECT_TRUE(arena.IsbNeedUpdate(RankTop));
    EXPECT_FALSE(arena.IsbNeedUpdate(MatchingList));
    EXPECT_FALSE(arena.IsbNeedUpdate(RankFriend));
}

}  // namespace
}  // namespace gh
