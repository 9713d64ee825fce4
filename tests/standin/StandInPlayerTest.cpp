#include <random>
#include <set>

#include "battle/hero/QFUnitInstance.h"
#include "battle/result/BattleResult.h"
#include "engine/base/Folders.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/text/Format.h"
#include "features/heroes/UnitManager.h"
#include "features/pets/QFPetManager.h"
#include "features/social/requests/QFReqFriendRequestRecvList.h"
#include "net/replies/CommonPacket.h"
#include "player/PlayerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Leagues.h"
#include "standin/rules/Markets.h"
#include "standin/rules/Tower.h"
#include "standin/rules/WorldRaid.h"
#include "support/AsWritten.h"
#include "support/ClientModel.h"
#include "support/Ledger.h"
#include "support/PlayerTest.h"

namespace gh::StandIn {
namespace {

Goods GoodsOf(JSONRef json) {
    return FromJSON<Goods>(*json);
}

// Gives before it takes, so that a refusal has something to undo.
const StandInReply barter("Barter", [](StandInExchange& exchange) {
    Require(exchange.reqdata["price"]["type"].Int32() > 0);
    exchange.player.Grant(GoodsOf(exchange.reqdata["reward"]));
    exchange.player.Spend(GoodsOf(exchange.reqdata["price"]));
    exchange.AnswerGains("gains").AnswerGoods();
});

struct Barter : IProtocol {
    static void MakePacket(JSONObject& json, Goods price, Goods reward) {
        json.AddField("price", ToJSON(price));
        json.AddField("reward", ToJSON(reward));
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override {
        std::vector<QFGoodsTypeInstance> gains;
        CommonPacket::ParserSub__goods_itemlist(gains, json["gains"], false);
        netResult.outputs["entries"] = static_cast<int32_t>(gains.size());
        QFReqGoodsState().ReceivePacket(json, netResult);
    }
};

class StandInPlayerTest : public PlayerTest {
protected:
    PlayerRecord Record() {
        PlayerRecord record;
        server.WithPlayer([&](Player& player) { record = player; });
        return record;
    }
};

TEST_F(StandInPlayerTest, WhateverIsGrantedReachesTheClientAndIsThereAtTheNextLogin) {
    std::vector<Goods> rewards = {{UNIT_APPOINT, 2, 10009},      {UNIT_APPOINT_FIXED, 1, 2},
                                  {EQUIPMENT_APPOINT, 2, 1605},  {JEWEL_APPOINT, 1, 303},
                                  {JEWEL_APPOINT_FIXED, 1, 1},   {EQUIPMENT_APPOINT_FIXED, 1, 1},
                                  {RUNE_APPOINT, 1, 102},        {RUNE_FIXED, 1, 1},
                                  {CARD_APPOINT, 1, 10002},      {CARD_FIXED, 1, 1},
                                  {CARD_TICKET, 1, 1},           {COSTUME_APPOINT, 1, 1},
                                  {UNIT_TICKET, 2, 2},           {RUNE_TICKET, 1, 1},
                                  {UNIT_FRAGMENT, 1, 1},         {CARD_INSTANT, 1, 5001},
                                  {ADVANCES_SOUL_APPOINT, 1, 2}, {BOOSTER_GOLD, 1, 2},
                                  {ADVANCES_SOUL_BOX, 1, 6001}};
    for (const Currency& currency : Currency::All()) rewards.push_back({currency.type, 1});
    for (const Goods& reward : rewards) {
        SCOPED_TRACE(static_cast<int>(reward.type));
        const auto request = Send<Barter>(Goods{GOLD, 100}, reward);
        ASSERT_TRUE(request->isSucces) << request->retCode;
        EXPECT_EQ(*request->Output<int32_t>("entries"), reward.amount);
    }
    EXPECT_EQ(UserStat::MyStat().Gold(), 25001 - 100 * std::ssize(rewards));
    EXPECT_EQ(UnitManager::GetUnit(1000003, kUserId)->lv, 10);
    ExpectSameAfterLogin();
    EXPECT_EQ(UserStat::MyStat().GetBoosterRatio(BOOSTER_GOLD), 15);
}

TEST_F(StandInPlayerTest, APetThatIsOwnedGrowsByEachFurtherOne) {
    const struct {
        Goods reward;
        int32_t level, exp, exceeds;
    } kSteps[] = {
        {{PET_APPOINT, 1, 30001}, 2, 0, 0}, {{PET_APPOINT, 4, 30001}, 3, 2, 0}, {{PET_APPOINT_FIXED, 1, 1}, 4, 0, 0},
        {{PET_APPOINT, 9, 30001}, 5, 5, 0}, {{PET_APPOINT, 2, 30001}, 5, 5, 2},
    };
    for (const auto& [reward, level, exp, exceeds] : kSteps) {
        server.WithPlayer([&](Player& player) { player.Grant(reward); });
        const auto pets = Record().pets;
        ASSERT_EQ(pets.size(), 1U);
        EXPECT_EQ(std::tuple(pets.front().level, pets.front().exp, pets.front().exceeds),
                  std::tuple(level, exp, exceeds));
    }
}

TEST_F(StandInPlayerTest, ABattlesRewardTellsTheSameGains) {
    JSONObject block;
    server.WithPlayer([&](Player& player) {
        for (const Goods& drop : {Goods{UNIT_APPOINT, 1, 10006},
                                  {EQUIPMENT_APPOINT, 1, 1101},
                                  {JEWEL_TICKET, 1, 1},
                                  {UNIT_FRAGMENT, 3, 1},
                                  {POWERUP_STONE_BREAKOUT, 2, 68001},
                                  {GOLD, 40}})
            player.Grant(drop);
        block = BattleRewardBlock(player, player.TakeGains());
    });
    BattleResult result;
    CommonPacket::ParserSub__battle_result_reward(block, result);
    Send<QFReqGoodsState>();
    EXPECT_EQ(block.Count(), 6);
    ExpectSameAfterLogin();
}

TEST_F(StandInPlayerTest, ARefusedRequestHasItsCodeAndChangesNothing) {
    const auto priced = [](std::string_view price) {
        return R"({"reward": {"type": 33, "rsc_id": 1605, "amount": 1}, "price": )" + std::string(price) + "}";
    };
    const struct {
        std::string_view api;
        std::string reqdata;
        int32_t code;
    } cases[] = {
        {"Barter", priced(R"({"type": 1, "amount": 351})"), 1200},
        {"Barter", priced(R"({"type": 3, "amount": 41})"), 1204},
        {"Barter", priced(R"({"type": 37, "rsc_id": 1, "amount": 6})"), 1209},
        {"Barter", priced(R"({"type": 32, "rsc_id": 1, "amount": 2})"), 1074},
        {"Barter", priced(R"({"type": 2, "amount": -5})"), kBadRequest},
        {"Barter", R"({"reward": {"type": 2, "amount": 5}})", kBadRequest},
        {"Barter", R"({"reward": {"type": 31, "rsc_id": 77, "amount": 1}, "price": {}})", kBadRequest},
        {"QFReqNicknameSetting", R"({"nickname": 5})", kBadRequest},
        {"QFReqUnitBossSetting", R"({"setting_type": 3})", kBadRequest},
        {"QFReqUnitBossSetting", R"({"setting_type": 1, "unit_id_representative": 9})", 1016},
        {"QFReqUnitBossSetting", R"({"setting_type": 2, "unit_id_list_town_party": [101, 101]})", 6255},
        {"QFReqPartyListSetting", R"({"party": [{"partyid": 30}]})", 1002},
        {"QFReqPartyListSetting", R"({"party": [{"partyid": 1, "member": [1], "pet_id": 0, "frd_idx": 0}]})",
         kBadRequest},
    };
    const PlayerRecord before = Record();
    for (const auto& [api, reqdata, code] : cases) {
        const JSONObject reply = Ask(api, JSONObject::Parse(reqdata));
        EXPECT_EQ(reply["retcode"].Int32(), code) << reqdata;
        EXPECT_TRUE(Record() == before) << reqdata;
    }
}

TEST_F(StandInPlayerTest, PointsGrowBackAsTheClientCountsThem) {
    const UserStat& stat = UserStat::MyStat();
    const auto wait = [](int64_t seconds) {
        Time::SkipRealtime(seconds);
        Step();
        UserStat::MyStat().UpdateStat();
    };
    wait(1000);  // Above the limit, this earns nothing.
    Send<Barter>(Goods{ACTION_POINT, 35}, Goods{});
    Send<Barter>(Goods{AUTO_PLAY, 30}, Goods{});
    wait(2 * 300 + 290);
    EXPECT_EQ(stat.Energy(), 7);
    Send<Barter>(Goods{ACTION_POINT, 7}, Goods{});
    wait(20);
    EXPECT_EQ(stat.Energy(), 1);
    wait(2 * 86400);
    EXPECT_EQ(stat.Energy(), 20);
    EXPECT_EQ(stat.AutoPlayP(), 40);
    Send<QFReqFriendRequestRecvList>();  // Somebody has asked meanwhile.
    ExpectSameAfterLogin();
}

TEST_F(StandInPlayerTest, WhatIsDiscardedLeavesEveryPlace) {
    ChangePlayer([](Player& player) {
        for (const int64_t id : {103, 2001, 3001, 5001}) player.Discard(id);
    });
    const PlayerRecord record = Record();
    EXPECT_EQ(record.parties.at(1), (SavedParty{.members = {0, 0, 0, 0, 101, 0, 0, 102, 0}}));
    EXPECT_THAT(record.village_heroes, testing::ElementsAre(101, 102));
    EXPECT_EQ(record.heroes.At(101).rune1, 0);
    EXPECT_EQ(record.equipment.At(1001).sockets.at(0).jewel, 0);
    EXPECT_TRUE(record.equipment.Find(1002));
}

TEST_F(StandInPlayerTest, ASampleTellsThePlayersOwnGoodsAndHeroes) {
    server.SetSample("Unruled", JSONObject::Parse(R"({"user_goods_state": {"gold": 1},
        "unit": {"unit_id": 1, "level_now": 9},
        "list": [{"unit_id": 103, "level_now": 9}, {"unit_id": 55, "level_now": 9}]})"));
    const JSONObject reply = Ask("Unruled", JSONObject::Object({{"unit_id", 102}}));
    const JSONRef data = reply["retdata"];
    EXPECT_EQ(data["user_goods_state"]["gold"].Int32(), 25000);
    EXPECT_EQ(data["unit"]["unit_rsc_id"].Int32(), 10002);
    EXPECT_EQ(data["list"][0]["level_now"].Int32(), 1);
    EXPECT_EQ(data["list"][1]["level_now"].Int32(), 9);
}

TEST_F(StandInPlayerTest, EveryEndOfALeagueOrGuildBattleLiesAhead) {
    // Around a change of the clocks, and the turn of the year.
    for (const DateTime first : {DateTime(2026, 3, 2), DateTime(2026, 12, 21)}) {
        for (int64_t now = first.Stamp() + 1; now < first.AddDays(14).Stamp(); now += 1799) {
            const League league = League::At(now);
            SCOPED_TRACE(DateText(now));
            ASSERT_TRUE(now < league.end && now < league.counted);
            const DateTime start = TimeIn(dayZone, league.start), end = TimeIn(dayZone, league.end);
            ASSERT_EQ(start.Weekday(), DayOfWeek::Monday);
            ASSERT_EQ(start.SecondOfDay(), 0);
            ASSERT_EQ(end.Weekday(), DayOfWeek::Saturday);
            ASSERT_EQ(end.SecondOfDay(), 23 * 3600);
            ASSERT_TRUE(league.IsRunning(now) || league.start == league.counted);
        }
    }
    const auto timesAt = [&](DateTime date) {
        Time::SetWallClock(UtcOf(dayZone, date));
        server.WithPlayer([](Player&) {});
        return *Ask("QFReqAccountTimeInfo", JSONObject::Object())["retdata"];
    };
    const JSONObject saturday = timesAt({2026, 12, 26, 22, 59}), sunday = timesAt({2026, 12, 27, 23, 58});
    EXPECT_EQ(saturday["refresh_remain_time_pvp"].Int32(), 60);
    EXPECT_EQ(saturday["league_state_boss"].Int32(), 0);
    EXPECT_EQ(saturday["guild_battle_daily_battle_finish"].Str(), "2026-12-27 23:50:00");
    EXPECT_EQ(saturday["guild_battle_weekly_account_finish"].Str(), "2026-12-28 00:00:00");
    EXPECT_EQ(sunday["league_state_pvp"].Int32(), 1);
    EXPECT_EQ(sunday["league_start_time_pvp"].Int64() - Time::WallClock(), 120);
    EXPECT_EQ(sunday["account_finish_time_boss"].Int64() - Time::WallClock(), 120);
}

TEST_F(StandInPlayerTest, GoodsByMailWaitUntilTheirTimeIsOver) {
    ChangePlayer([](Player& player) {
        player.Mail({.goods = {GOLD, 500}, .kind = PostMessage::Daily}, 7);
        player.Mail(
            {.goods = {UNIT_APPOINT, 1, 10006}, .kind = PostMessage::CustomMessage, .text = "For your patience"});
        EXPECT_THROW(player.Mail({.goods = {GOLD, 0}}), Refusal);
    });
    server.WithPlayer([](Player& player) {
        const Letter& daily = player.Of<Mailbox>().letters.front();
        const Letter& gift = player.Of<Mailbox>().letters.back();
        EXPECT_EQ(daily.goods, (Goods{GOLD, 500}));
        EXPECT_EQ(gift.text, "For your patience");
        EXPECT_GT(gift.id, daily.id);
        EXPECT_EQ(gift.expires - daily.expires, 23 * 86400);
        EXPECT_EQ(player.Amount(GOLD), 25000);
    });
}

TEST_F(StandInPlayerTest, TheComparisonWithALoginNamesWhatDiffers) {
    UnitManager::GetUnit(102, kUserId)->isLock = true;
    UserStat::MyStat().SetGold(7);
    EXPECT_EQ(DifferencesAfterLogin(),
              "goods/gold: 7 in place of 25000\n"
              "heroes/102/locked: true in place of false\n");
}

// Each file has records of features in forms that an older version of the server has written.
TEST_F(StandInPlayerTest, OlderRecordsAreReadWholeAndPlayOn) {
    const std::filesystem::path players = Folders::Get().data / "players", file = players / "1001.json";
    const auto readPlayers = [&](StandInAccounts& accounts) { accounts.KeepIn(players); };
    server.WithAccounts(readPlayers);
    server.WithPlayer([](Player& player) { player.Grant({BOOSTER_GOLD, 1, 2}); });  // Writes the file.
    const JSONObject present = JSONObject::Parse(Files::ReadText(file).value());
    std::string seen;
    const auto folder = Folders::Get().content.parent_path() / "tests/standin/older";
    for (const auto& older : std::set<std::filesystem::path>(std::filesystem::directory_iterator(folder), {})) {
        const JSONObject features = JSONObject::Parse(Files::ReadText(older).value());
        JSONObject record = present;
        record.SetField("last", 0);  // The oldest do not tell when it was.
        for (const auto [name, feature] : features.Members())
            record.GetField("player")->GetField("features")->SetField(name, *feature);
        Files::WriteText(file, record.Print());
        server.WithAccounts(readPlayers);
        for (const auto& [name, feature] : Record().features) {
            if (features.HasField(name)) seen += name + "\n" + Ledger::Lines(feature.Get(), "    ");
        }
        Restart();
        ExpectSameAfterLogin();
        EXPECT_EQ(ToJSON(Record().boosters).Print(), present["player"]["boosters"].Print());
    }
    ExpectAsWritten(seen);
}

class PassingTimeTest : public PlayerTest {
protected:
    PassingTimeTest() : PlayerTest("busy") {}
};

TEST_F(PassingTimeTest, BringsWhatEachPeriodOwes) {
    Ledger ledger(server);
    for (const auto& [later, hours] :
         {std::pair{"An hour later", 1}, {"A day later", 24}, {"A week later", 7 * 24}, {"A month later", 31 * 24}}) {
        Time::SetWallClock(Time::WallClock() + hours * 3600);
        Restart();
        ledger.Tell(later);
    }
    ExpectAsWritten(ledger.Text());
}

// Somebody comes by for four weeks, by seed. On some days the phone's clock is first wrong, by minutes or by up to a
// year.
TEST_F(PassingTimeTest, AWrongClockTakesNothing) {
    constexpr int64_t kErrors[] = {5 * kMinute, 3 * kHour, 10 * kHour, kDay, 3 * kDay, 9 * kDay, 31 * kDay, 365 * kDay};
    constexpr int32_t kTower = 1101;
    const int64_t begin = Time::WallClock();
    server.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("novice"); });
    for (int seed = 1; seed <= 10; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 chance(seed);
        const auto roll = [&](int below) { return static_cast<int>(chance() % below); };
        std::set<int64_t> given, waiting;
        int32_t stamps = 0, deeds = 0;
        const auto comeBy = [&](int64_t clock) {
            Time::SetWallClock(clock);
            server.WithAccounts([&](StandInAccounts& accounts) {
                accounts.KeepIn(Folders::Get().data / std::to_string(seed));
                accounts.LogIn("", seed, clock);
            });
            RunFor(0.02);
            if (Ask("QFReqSupportAnniversaryReward", {})["retcode"].Int32() == Code::SUCCESS) ++stamps;
            Ask("QFReqEventDailyCheckReward", {});
            waiting.clear();
            const JSONObject mail = Ask("QFReqMessageList", {});
            for (const JSONRef letter : mail["retdata"]["inbox_list"]) waiting.insert(letter["msgid"].Int64());
            given.insert(waiting.begin(), waiting.end());
            if (roll(2) == 0) return;
            server.WithPlayer([&](Player& player) {
                player.Grant({GOLD, 100});
                player.Of<Battles>().floors[kTower] = MostFloors(player, kTower) + 1;
            });
            ++deeds;
        };
        for (int64_t day = begin + roll(31) * kDay, end = day + 28 * kDay; day < end; day += kDay) {
            const int64_t now = day + roll(12) * kHour;
            if (roll(3) == 0) continue;
            if (roll(3) == 0) comeBy(now + kErrors[roll(std::size(kErrors))] * (roll(2) == 0 ? 1 : -1));
            comeBy(now + 20 * kMinute);
        }
        EXPECT_EQ(given, waiting);
        const JSONObject board = Ask("QFReqSupportAnniversaryState", {});
        EXPECT_EQ(board["retdata"]["support_anniversary_state"]["rewarded_index"].Int32(), stamps);
        server.WithPlayer([&](Player& player) {
            EXPECT_EQ(player.Amount(GOLD), 25000 + 100 * deeds);
            EXPECT_EQ(MostFloors(player, kTower), deeds);
            EXPECT_EQ(player.heroes.size(), 5);
        });
    }
}

// The client asks for the standing at each end of a league, also in the middle of a fight.
TEST_F(PassingTimeTest, ABattleThatOutlastsItsLeagueCountsForIt) {
    const auto askAt = [&](int64_t time, std::string_view request, std::string_view data = "{}") {
        Time::SetWallClock(time);
        server.WithPlayer([](Player&) {});
        return *Ask(request, JSONObject::Parse(data))["retdata"];
    };
    const int64_t saturday = UtcOf(dayZone, {2026, 6, 6, 22, 59}), sunday = UtcOf(dayZone, {2026, 6, 7, 23, 59});
    const JSONObject drawn = askAt(saturday, "QFReqPVPMatchUserList", R"({"refresh_type": 1})");
    askAt(saturday, "QFReqBattleStartPVP",
          Format(R"({{"stage_id": 120101, "pvp_revenge_index": 0, "pvp_user_id": {0}}})",
                 drawn["match_user_list"][0]["user_id"].Int64()));
    askAt(saturday + 120, "QFReqPVPUserState");
    const JSONObject won = askAt(saturday + 180, "QFReqBattleFinishPVP", R"({"stage_id": 120101, "winner": 1})");
    EXPECT_GT(won["add_pvp_score"].Int32(), 0);
    server.WithPlayer([](Player& player) {
        const int32_t score = player.Of<Arena>().score;
        EXPECT_EQ(ArenaOf(player).rewards.back().score, score);
    });

    askAt(sunday, "QFReqRaidUserReward");
    askAt(sunday, "QFReqRaidMemberRewardType", R"({"reward_type": 1})");
    askAt(sunday, "QFReqBattleStartRaid", R"({"stage_id": 270101})");
    askAt(sunday + 120, "QFReqRaidUserState");
    askAt(sunday + 180, "QFReqBattleFinishRaid",
          R"({"stage_id": 270101, "giveup": 0, "winner": 1, "cleared_wave": 4, "score": 9999999})");
    askAt(sunday + 240, "QFReqRaidUserState");
    server.WithPlayer([](Player& player) { EXPECT_EQ(player.Of<WorldRaid>().owed.value().rank, 1); });
}

TEST_F(SeasonedTest, TheSeasonedPlayerArrivesWhole) {
    EXPECT_EQ(UserStat::MyStat().Level(), 50);
    EXPECT_EQ(UnitManager::GetUnitDic(kUserId)->Count(), 120);
    const auto fitted = UnitManager::GetUnit(112, kUserId);
    EXPECT_EQ(fitted->lv, fitted->max_lv);
    EXPECT_TRUE(fitted->equiped_weapon && fitted->equiped_armor && fitted->equiped_accessory && fitted->equiped_card);
    EXPECT_TRUE(Game::petManager().MyPetDB.GetQFPetInstanceById(5004));
    EXPECT_FALSE(PlayerInfo::isTutorial());
    EXPECT_EQ(PlayerInfo::username, "Veteran1001");
}

}  // namespace
}  // namespace gh::StandIn
