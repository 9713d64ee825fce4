#include <numeric>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/secret/EventRankRewards.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBlows.h"
#include "features/secret/SecretDB.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "support/GameTest.h"

namespace gh {
namespace {

using testing::Each;
using testing::ElementsAre;

constexpr int32_t kLegend = 10009, kMyth = 10010;

class SecretDungeonInfoTest : public GameTest {
protected:
    static std::string In(int64_t seconds) {
        return DateTime::FromStamp(QFNetwork::EstimatedCurrentServerTime() + seconds).ToString("yyyy-MM-dd HH:mm:ss");
    }
    static JSONObject Record(int64_t closesIn, int64_t hitPoints = 100) {
        return JSONObject::Object({{"secret_stage_id", 1},
                                   {"unit_rsc_id", kLegend},
                                   {"hp_max", 1000},
                                   {"hp_now", hitPoints},
                                   {"date_close_time", In(closesIn)},
                                   {"date_reward_limit", In(closesIn + 100)}});
    }
    static JSONObject Part(int32_t attacks, int64_t damage, std::string_view rewarded = "") {
        return JSONObject::Object({{"user_id", UserStat::MyStat().Userid},
                                   {"count", attacks},
                                   {"damage_sum", damage},
                                   {"score", 5},
                                   {"date_rewarded", rewarded}});
    }
};

TEST_F(SecretDungeonInfoTest, ItIsOpenUntilItClosesAndPaysUntilTheLimit) {
    const struct {
        int64_t closesIn, hitPoints;
        int32_t attacks;
        int64_t damage;
        std::string_view rewarded;
        bool isEnterable, isRewardable;
    } cases[] = {
        {0, 100, 0, 0, "", true, false},      {60, 0, 1, 50, "", false, false},
        {60, 100, 2, 50, "", true, false},    {60, 100, 3, 50, "", false, false},
        {-1, 100, 1, 50, "", false, true},    {-1, 100, 0, 0, "", false, false},
        {-100, 100, 1, 50, "", false, false}, {-1, 100, 1, 50, "2026-01-01 00:00:00", false, false},
    };
    for (const auto& c : cases) {
        SecretDungeonInfo dungeon;
        dungeon.SetByJson(Record(c.closesIn, c.hitPoints));
        dungeon.myInfo->SetByJson(Part(c.attacks, c.damage, c.rewarded), dungeon.boss_max_hp);
        EXPECT_EQ(dungeon.IsEnterable(), c.isEnterable) << c.closesIn << " " << c.attacks;
        EXPECT_EQ(dungeon.IsRewardable(), c.isRewardable) << c.closesIn << " " << c.attacks;
    }
}

TEST_F(SecretDungeonInfoTest, APartInAnEventThatNamesNobodyIsThePlayers) {
    EventSecretDungeonInfo event;
    event.SetByJson(Record(60));
    event.userInfoList.push_back(event.myInfo);
    event.ReadRanked(JSONObject::Object({{"event_id", 7}, {"count", 2}}));
    EXPECT_EQ(event.myInfo->AttackCount(), 2);
    EXPECT_EQ(event.userInfoList.size(), 1U);
}

TEST_F(SecretDungeonInfoTest, AnEventRunsInTurnsThatFollowOneAnother) {
    constexpr int32_t kPeriod = 600;
    const auto eventWith = [&](int64_t startsIn, int32_t turn) {
        JSONObject record = Record(3 * kPeriod + startsIn);
        record.AddField("event_id", 7);
        record.AddField("turn", turn);
        record.AddField("turn_period", kPeriod);
        record.AddField("date_start_time", In(startsIn));
        EventSecretDungeonInfo event;
        event.SetByJson(record);
        return event;
    };
    EXPECT_EQ(eventWith(-100, 1).CurrentTurnRemainTime(), kPeriod - 100);
    EXPECT_EQ(eventWith(-kPeriod, 1).CurrentTurnRemainTime(), 0);
    EXPECT_EQ(eventWith(-kPeriod, 2).CurrentTurnRemainTime(), kPeriod);
    EXPECT_EQ(eventWith(-kPeriod - 1, 1).NextStartTime(), -1);
    for (const int32_t turn : {0, 4}) EXPECT_FALSE(eventWith(-1, turn).IsValidTurnTime());

    EventSecretDungeonInfo event = eventWith(-kPeriod, 2);
    EXPECT_TRUE(event.IsEnterable());
    EXPECT_EQ(event.AttacksLeft(), 2);  // The first turn was missed.
    event.myInfo->current_turn_attack_count = 1;
    EXPECT_FALSE(event.IsEnterable());
    EXPECT_EQ(event.AttacksLeft(), 1);
    event.boss_hp = 0;
    EXPECT_FALSE(event.IsCleared());
    event.isSuccess = true;
    EXPECT_TRUE(event.IsCleared());
}

TEST_F(SecretDungeonInfoTest, EqualDamageSharesARank) {
    SecretDungeonInfo dungeon;
    dungeon.SetByJson(Record(60));
    for (const int64_t damage : {300, 0, 500, 300})
        dungeon.ReadParticipant(JSONObject::Object({{"user_id", 10 + damage}, {"damage_sum", damage}}), nullptr);
    dungeon.RankByDamage();
    std::vector<int32_t> ranks;
    for (const auto& participant : dungeon.userInfoList) ranks.push_back(participant->Rank());
    EXPECT_THAT(ranks, ElementsAre(1, 2, 2, 4));
}

TEST_F(SecretDungeonInfoTest, ANewDungeonIsToldOnceAndEventsComeFirst) {
    SecretDB& secrets = SecretDB::Instance();
    const auto add = [&](auto& list, auto dungeon, int64_t id, int32_t boss) {
        dungeon->SetByJson(Record(1000));
        dungeon->stage_id = id;
        dungeon->boss_rsc_id = boss;
        list.push_back(dungeon);
    };
    add(secrets.stageList, std::make_shared<SecretDungeonInfo>(), 1, 10008);
    add(secrets.stageList, std::make_shared<SecretDungeonInfo>(), 2, kMyth);
    secrets.UpdateNotChallengedStageList();
    EXPECT_EQ(secrets.FirstNotChallengedStageBossRSCID(), kMyth);
    secrets.ClearNotChallengedStageList();
    add(secrets.myStageList, std::make_shared<SecretDungeonInfo>(), 3, kLegend);
    secrets.UpdateNotChallengedStageList();
    EXPECT_EQ(secrets.NotChallengedStageCount(), 1);
    EXPECT_EQ(secrets.FirstNotChallengedStageBossRSCID(), kLegend);
}

TEST_F(SecretDungeonInfoTest, TheBlowsOfAFightAddUpToItsDamage) {
    for (const auto& [damage, heroes] : {std::pair{1000, 3}, {0, 5}, {7, 1}, {123456789, 5}}) {
        const std::vector<int64_t> blows = SecretBlows::Split(damage, heroes);
        EXPECT_EQ(std::ssize(blows), 5 * heroes);
        EXPECT_EQ(std::accumulate(blows.begin(), blows.end(), int64_t{}), damage);
        const int64_t share = damage / 5 / heroes;
        EXPECT_THAT(std::vector(blows.begin(), blows.end() - 1),
                    Each(testing::AllOf(testing::Ge(share * 95 / 100 - 1), testing::Le(share * 105 / 100 + 1))));
    }
    EXPECT_THAT(SecretBlows::Split(50, 0), testing::IsEmpty());
}

TEST_F(SecretDungeonInfoTest, ARankBeyondTheRankedPlacesIsJudgedInPercent) {
    const auto boxes = [](int32_t rank, int32_t percentage) {
        const auto bracket = EventRankRewards::BracketFor(kLegend, rank, percentage);
        return bracket ? bracket->clear_reward_amount : 0;
    };
    EXPECT_EQ(boxes(1, 2), 10);
    EXPECT_EQ(boxes(5, 12), 7);
    EXPECT_EQ(boxes(11, 27), 3);
    EXPECT_EQ(boxes(0, 80), 1);
    EXPECT_EQ(boxes(0, 0), 0);
}

}  // namespace
}  // namespace gh
