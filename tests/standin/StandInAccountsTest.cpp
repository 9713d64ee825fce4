#include "standin/StandInAccounts.h"

#include "engine/base/Folders.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "features/achievements/AchievementManager.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "player/requests/QFReqInitializeUser.h"
#include "standin/player/Player.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/SecretDungeons.h"
#include "support/NearlyFullDisk.h"
#include "support/StartupTest.h"

namespace gh::StandIn {
namespace {

struct Diary {
    static constexpr std::string_view kName = "diary";

    std::map<int32_t, std::string> pages;

    void Fields(auto&& f) { f("pages", pages); }
};

class StandInAccountsTest : public GameTest {
protected:
    StandInAccountsTest() { StartServer(); }

    static std::filesystem::path Folder() { return Folders::Get().data / "players"; }

    void StartServer() {
        server.emplace();
        server->WithAccounts([](StandInAccounts& accounts) { accounts.KeepIn(Folder()); });
    }

    // Answers the user id and the gold.
    std::pair<int64_t, int64_t> LogIn(std::string_view gateway, int64_t uid, std::string_view start = "novice") {
        server->WithAccounts([&](StandInAccounts& accounts) {
            accounts.ChooseStartingPoint(start);
            accounts.LogIn(gateway, uid, Time::WallClock());
        });
        std::pair<int64_t, int64_t> seen;
        server->WithPlayer([&](Player& player) { seen = {player.user_id, player.Amount(GOLD)}; });
        return seen;
    }

    void Earn(int64_t gold) {
        server->WithPlayer([gold](Player& player) {
            player.Grant({GOLD, gold});
            player.Of<Diary>().pages[7] = "earned";
        });
    }

    std::optional<StandInGameServer> server;
};

using testing::Pair;

TEST_F(StandInAccountsTest, AChangeOutlastsTheServerAndBelongsToOneAccountOnOneServer) {
    LogIn("global", 1);
    Earn(5);
    StartServer();
    EXPECT_THAT(LogIn("global", 2), Pair(1002, 25000));
    EXPECT_THAT(LogIn("korea", 1), Pair(1003, 25000));
    EXPECT_THAT(LogIn("global", 1, "seasoned"), Pair(1004, 5000000));
    EXPECT_THAT(LogIn("global", 1), Pair(1001, 25005));
    server->WithPlayer([](Player& player) { EXPECT_EQ(player.Of<Diary>().pages[7], "earned"); });
    EXPECT_THROW(LogIn("global", 1, "../accounts/new"), ArgumentError);
}

TEST_F(StandInAccountsTest, AGuestWhoBecomesAMemberKeepsTheGamesOnAllServers) {
    constexpr int64_t kGuest = 1, kMember = 2;
    LogIn("korea", kGuest);
    LogIn("japan", kGuest);
    LogIn("japan", kMember);
    LogIn("global", kGuest);
    for ([[maybe_unused]] const int time : {1, 2})
        server->WithAccounts([](StandInAccounts& accounts) { accounts.Promote(kGuest, kMember, kGuest); });
    StartServer();
    EXPECT_EQ(LogIn("korea", kMember).first, 1001);
    EXPECT_EQ(LogIn("japan", kMember).first, 1003);
    EXPECT_EQ(LogIn("global", kMember).first, 1004);
    EXPECT_EQ(LogIn("global", kGuest).first, 1004);
}

TEST_F(StandInAccountsTest, AChangeThatCannotBeWrittenIsNotMade) {
    LogIn("global", 1);
    {
        const NearlyFullDisk disk(100);
        EXPECT_THROW(Earn(5), FileError);
    }
    EXPECT_THAT(LogIn("global", 1), Pair(1001, 25000));
    StartServer();
    EXPECT_THAT(LogIn("global", 1), Pair(1001, 25000));
}

TEST_F(StandInAccountsTest, ADamagedRecordIsSetAsideAndTold) {
    LogIn("global", 1);
    const std::string half = Files::ReadText(Folder() / "1001.json")->substr(0, 500);
    Files::WriteText(Folder() / "1001.json", half);
    StartServer();
    EXPECT_THAT(Logged(), testing::Contains(testing::HasSubstr("1001.damaged")));
    StartServer();
    EXPECT_THAT(LogIn("global", 1), Pair(1002, 25000));
    EXPECT_EQ(Files::ReadText(Folder() / "1001.damaged"), half);
}

TEST_F(StandInAccountsTest, ARecordThatCannotBeReadForNowStaysAsItIs) {
    LogIn("global", 1);
    Earn(5);
    const auto file = Folder() / "1001.json", elsewhere = Folder() / "elsewhere";
    std::filesystem::rename(file, elsewhere);
    std::filesystem::create_directory(file);
    EXPECT_THROW(StartServer(), FileError);
    std::filesystem::remove(file);
    std::filesystem::rename(elsewhere, file);
    StartServer();
    EXPECT_THAT(LogIn("global", 1), Pair(1001, 25005));
}

// And a leap takes no more than a day from whatever ends by itself, and nothing from a secret dungeon's reward.
TEST_F(StandInAccountsTest, TimeNeverGoesBackForAPlayer) {
    const int64_t start = Time::WallClock(), end = start + 6 * kDay;
    LogIn("global", 1);
    server->WithPlayer([&](Player& player) {
        player.Mail({.goods = {GOLD, 1}}, 6);
        player.Grant({BOOSTER_GOLD, 2, 2});
        player.cards.push_back({.work_start = start, .work_finish = end});
        player.Of<SecretDungeons>().stages.push_back({.closes = end - 2 * kDay, .attacks = {{start, 1}}});
        player.Of<SecretDungeons>().events.push_back({.closes = end - 2 * kDay, .attacks = {{start, 1}}});
    });
    std::vector<std::array<int64_t, 3>> seen;
    for (const int64_t day : {0, 365, 366, 1, 3, -200, 4, 800}) {
        Time::SetWallClock(start + day * kDay);
        server->WithPlayer([&](Player& player) {
            const int64_t ends = player.cards.back().work_finish;
            EXPECT_EQ(player.Of<Mailbox>().letters.back().expires, ends);
            EXPECT_EQ(player.boosters.begin()->second.finish, ends);
            const SecretStage &stage = player.Of<SecretDungeons>().stages.back(),
                              &event = player.Of<SecretDungeons>().events.back();
            EXPECT_EQ(event.RewardLimit(), stage.RewardLimit());
            seen.push_back(
                {(player.now - start) / kDay, (ends - player.now) / kDay, (stage.RewardLimit() - player.now) / kDay});
        });
    }
    const std::vector<std::array<int64_t, 3>> expected{{0, 6, 6},   {365, 5, 6}, {366, 4, 5}, {366, 4, 5},
                                                       {368, 3, 5}, {368, 3, 5}, {375, 2, 5}, {800, 1, 5}};
    EXPECT_EQ(seen, expected);
}

class StandInStartupTest : public StartupTest {};

TEST_F(StandInStartupTest, TheServersMidnightBeginsTheDayAnewInTheVillage) {
    Time::SetWallClock(UtcOf(dayZone, {2026, 12, 27, 23, 58}));
    servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("seasoned"); });
    RunToTitle();
    TouchAndRunToVillage();
    servers->game.WithPlayer([](Player& player) { player.Spend({FARMING_POINT, 10}); });
    QFNetwork::RequestPacket<QFReqGoodsState>();
    ASSERT_TRUE(RunUntil([] { return UserStat::MyStat().FarmingP() == 0; }));
    const auto areGoalsAskedForAnew = [] { return AchievementManager::IsUpdateState; };
    EXPECT_FALSE(RunUntil(areGoalsAskedForAnew, 60));
    EXPECT_TRUE(RunUntil(areGoalsAskedForAnew, 60));
    EXPECT_GT(UserStat::MyStat().FarmingP(), 0);
}

TEST_F(StandInStartupTest, WhoseRecordIsDamagedIsToldBeforeANewOneBegins) {
    Restart([] { Files::WriteText(Folders::Get().data / "standin-players/1001.json", "{\"platform_uid\":"); });
    EXPECT_THAT(Logged(), testing::Contains(testing::HasSubstr("/1001.damaged")));
    const auto answered = StandInPhone::Install(StandInPhone::Player::Present);
    answered->notice = servers->phone->notice;
    for (const auto& [question, answer] : {std::pair{"the terms", "Yes"}, {"/1001.damaged", "OK"}}) {
        EXPECT_THAT(RunToDialog(), testing::HasSubstr(question));
        RunFor(1);
        Tap(answer);
        RunFor(1);
    }
    RunToTitle();
}

TEST_F(StandInStartupTest, ASeasonedPlayerWhoResetsTheAccountBeginsAnew) {
    servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("seasoned"); });
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_EQ(UserStat::MyStat().Level(), 50);
    EXPECT_EQ(UserStat::MyStat().Gold(), 5000000);

    QFNetwork::RequestPacket<QFReqInitializeUser>();
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 60));
    EXPECT_EQ(UserStat::MyStat().Level(), 1);
    EXPECT_EQ(UserStat::MyStat().Gold(), 5000);
    EXPECT_EQ(UnitManager::GetUnitDic(StandInAccounts::kFirstUserId)->Count(), 2);

    QFNetwork::RequestPacket<QFReqInitializeUser>();
    RunFor(1);
    EXPECT_THAT(ScreenText(), testing::HasSubstr("only once in 24 hours"));
}

}  // namespace
}  // namespace gh::StandIn
