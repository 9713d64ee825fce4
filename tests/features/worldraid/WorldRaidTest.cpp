#include "features/worldraid/WorldRaidManager.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/social/UserDB.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/UserStat.h"
#include "standin/rules/WorldRaid.h"
#include "support/PlayerTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using enum WorldRaidTimeDB::WORLD_RAID_STATE;
using testing::ElementsAre;

class WorldRaidTest : public SeasonedTest {
protected:
    static WorldRaidManager& Raid() { return Game::worldRaidManager(); }

    // Seconds from now, in the order of the schedule.
    struct Schedule {
        int leagueStart, leagueEnd, accountEnd, rewardStart, rewardEnd, initStart, initEnd;
        int32_t serverState = 3;
    };
    static void Read(const Schedule& is, int nextInit = 500) {
        const int64_t now = QFNetwork::EstimatedCurrentServerTime();
        auto json = JSONObject::Object({{"raid_schedule_state", is.serverState}});
        const std::pair<std::string_view, int> times[] = {
            {"raid_battle_start", is.leagueStart},  {"raid_battle_finish", is.leagueEnd},
            {"raid_account_finish", is.accountEnd}, {"raid_reward_start", is.rewardStart},
            {"raid_reward_finish", is.rewardEnd},   {"raid_init_start", is.initStart},
            {"raid_init_finish", is.initEnd},       {"server_time_raid_next_init", nextInit}};
        for (const auto& [key, seconds] : times)
            json.AddField(key, DateTime::FromStamp(now + seconds).ToString("yyyy-MM-dd HH:mm:ss"));
        Raid().worldRaidTimeDB.SetJsonToData(json);
    }

    void TakeReward() {
        Send<QFReqRaidUserState>();
        Send<QFReqRaidUserReward>();
        Send<QFReqRaidUserState>();
    }
    template <class Request, class... Arguments>
    void SendToAll(const Arguments&... arguments) {
        QFNetwork::RequestPacketByServerId<Request>(QFServerManager::GetCurrentGuildServer(), arguments...);
        RunRequests();
    }
};

TEST_F(WorldRaidTest, ItsStateFollowsTheClockUnlessTheServerHasClosedIt) {
    const std::pair<Schedule, WorldRaidTimeDB::WORLD_RAID_STATE> cases[] = {
        {{-29, 100, 110, 120, 200, 300, 400}, WAIT},         {{-30, 100, 110, 120, 200, 300, 400}, IN_LEAGUE},
        {{-200, 0, 10, 60, 100, 300, 400}, BLOCK},           {{-200, -50, -29, 60, 100, 300, 400}, BLOCK},
        {{-200, -50, -30, 60, 100, 300, 400}, WAIT},         {{-200, -90, -60, -30, 100, 300, 400}, REWARD},
        {{-200, -90, -80, -70, -60, -50, -29}, INIT},        {{-200, -90, -80, -70, -60, -50, -30}, WAIT},
        {{-200, 100, 110, 120, 200, 300, 400, 7}, EMERGENCY}};
    for (const auto& [schedule, state] : cases) {
        Read(schedule);
        EXPECT_EQ(Raid().worldRaidTimeDB.State(), state) << schedule.leagueStart << " " << schedule.initEnd;
    }
    EXPECT_EQ(Raid().worldRaidTimeDB.RemainTime(), "");

    const WorldRaidTimeDB& times = Raid().worldRaidTimeDB;
    Read({-200, 3700, 4000, 5000, 6000, 7000, 8000});
    EXPECT_FALSE(times.IsRefreshTime());
    EXPECT_EQ(times.NextInitRemainTime(), 500);
    EXPECT_EQ(times.RemainTime(), LocalizedText::Get("BossRaidBossListItemContainer_RemainTime") + " 01:01:40");
    EXPECT_TRUE(times.IsNoticeWorldRaidOpen());
    RunFor(1);
    Read({-200, 3700, 4000, 5000, 6000, 7000, 8000}, 0);
    EXPECT_TRUE(times.IsRefreshTime());  // The next battles are there.
    Read({-200, 3700, 4000, 5000, 6000, 7000, 8000, /*serverState=*/6});
    EXPECT_TRUE(times.IsRefreshTime());  // The server sees it in another way.
}

TEST_F(WorldRaidTest, BattlesAreLimitedByTheWeekAndTheDay) {
    const auto& me = Raid().worldRaidUserInfo;
    const std::tuple<int, int, int> cases[] = {{0, 0, 2}, {2, 0, 1}, {1, 1, 1}, {2, 2, 0}, {4, 0, 0}};
    for (const auto& [sum, today, left] : cases) {
        Raid().worldRaidUserInfo = {.battle_count_sum = sum, .battle_count = today, .raid_battle_count_max_today = 2};
        EXPECT_EQ(me.BattlCount(), left) << sum << " " << today;
    }
    EXPECT_EQ(me.RemainBossCount(), -1);
}

TEST_F(WorldRaidTest, TheLastRaidIsPaidOnceAndThenTheNextOpens) {
    Send<QFReqRaidUserState>();
    EXPECT_TRUE(Raid().IsRewardable());
    EXPECT_FALSE(Raid().IsOpen());
    const int64_t crystals = UserStat::MyStat().Crystal();
    Send<QFReqRaidUserReward>();
    EXPECT_FALSE(Raid().IsRewardable());
    EXPECT_GE(UserStat::MyStat().Crystal(), crystals + 300);

    Game::ClearSubGameState(true);
    Send<QFReqRaidUserState>();
    EXPECT_TRUE(Raid().IsPlayable());
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidTest, ARewardThatNobodyFetchedComesByMail) {
    const auto letters = [this] {
        size_t count = 0;
        server.WithPlayer([&](StandIn::Player& player) { count = player.Of<StandIn::Mailbox>().letters.size(); });
        return count;
    };
    ChangePlayer([](StandIn::Player& player) { player.Of<StandIn::WorldRaid>().week -= 7 * 86400; });
    const size_t before = letters();
    Send<QFReqRaidUserState>();
    EXPECT_FALSE(Raid().IsRewardable());
    EXPECT_GT(letters(), before);
}

TEST_F(WorldRaidTest, ThePlayersBadgeTellsThatTheirGroupWasTheFirst) {
    ChangePlayer([](StandIn::Player& player) {
        constexpr int64_t kWeek = 7 * 86400;
        player.Of<StandIn::WorldRaid>() = {.week = player.now - kWeek, .battles = {{.score = 50'000'000}}};
    });
    Send<QFReqRaidUserState>();
    CommonArenaServerManager::UpdateSendRoutine();
    for (int frame = 0; frame < 5; ++frame) {
        RunRequests();
        Step();
    }
    EXPECT_EQ(RankData::Instance().arenaMyInfo->rankerInfo.raid_winner, 1);
}

TEST_F(WorldRaidTest, MembersOfAGroupAreRankedAndEqualScoresShareTheirPlace) {
    const auto group = ReadRaidGroup(JSONObject::Parse(
        R"([{"user_id": 1, "score": 50}, {"user_id": 2, "score": 70}, {"user_id": 3, "score": 70, "open_state_log": 0},
            {"user_id": 4, "score": 10}])"));
    std::vector<std::pair<int64_t, int32_t>> ranks;
    for (const auto& member : group) ranks.emplace_back(member->userid, member->rankerInfo.rank);
    EXPECT_THAT(ranks, ElementsAre(std::pair(2, 1), std::pair(3, 1), std::pair(1, 2), std::pair(4, 3)));
    EXPECT_FALSE(group[1]->open_state_log);
}

TEST_F(WorldRaidTest, TheGroupItsBattlesAndTheRankingAreTold) {
    TakeReward();
    QFReqCommonRaidGroupInfo::AskForMine();
    RunRequests();
    const WorldRaidGroupInfoDB& group = Raid().worldRaidGroupDB;
    ASSERT_EQ(group.worldRaidGroupMembers.size(), 10);
    EXPECT_EQ(Raid().worldRaidUserInfo.MyRank(), 4) << "early on the first day, three of the others have fought";

    const auto best = group.worldRaidGroupMembers.front();
    QFReqOpenRaidMemberLogUnitInfo::AskAbout(best->userid, best->server_id);
    RunRequests();
    const WorldRaidGroupMemberTryInfo& battle = best->TryInfos().front();
    EXPECT_TRUE(battle.isTry);
    ASSERT_FALSE(battle.PartySlots.empty());
    EXPECT_TRUE(battle.PartySlots.front().unit);
    EXPECT_EQ(best->GetBestMissionState().Count(), 3);

    QFReqCommonRaidMemberInfoUpdate::Ask(false);
    QFReqCommonRaidRankStateTop::AskQuietly();
    RunRequests();
    EXPECT_FALSE(group.GetGroupMemberInfo(UserStat::MyStat().Userid, UserDB::MyServerId())->open_state_log);
    const auto& ranking = Raid().worldRankDB.RankList;
    ASSERT_EQ(ranking.size(), 4);
    EXPECT_GE(ranking.front()->groupScore, ranking.back()->groupScore);

    SendToAll<QFReqCommonRaidGroupInfo>(ranking.front()->groupId);
    EXPECT_EQ(ranking.front()->groupMembers.size(), 10);
    EXPECT_EQ(Raid().worldRaidGroupInfo.group_id, Raid().worldRaidUserInfo.group_id);
    ExpectSameAfterLogin();
}

TEST_F(WorldRaidTest, MissionsAreReadInTheServersOrder) {
    TakeReward();
    const auto& dungeon = Raid().worldRaidDungeonInfo;
    EXPECT_THAT(dungeon.MissionStateServer.Keys(), ElementsAre(2701012, 2701013, 2701014));
    EXPECT_EQ(dungeon.EnemyInfo.Count(), 4);

    Raid().worldRaidDungeonInfo.SetJsonToData(
        JSONObject::Parse(R"({"mission_state_server": {"9": [1001], "3": [1004, 1], "03": [1002], "4": []}})"));
    EXPECT_THAT(dungeon.MissionStateServer.Keys(), ElementsAre(9, 3));
    EXPECT_EQ(dungeon.MissionStateServer[3], 1004);
    EXPECT_EQ(dungeon.EnemyInfo.Count(), 4);  // Not told, so they stay.
}

}  // namespace
}  // namespace gh
